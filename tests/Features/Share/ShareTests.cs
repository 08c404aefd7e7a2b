using Avalonia;
using Mochuan.Client.Features.Share;
using Mochuan.Tests.Ui;
using SkiaSharp;

namespace Mochuan.Tests.Features.Share;

public sealed class ShareTests : ClientTests
{
    [AvaloniaFact]
    public void Success_is_reported_only_for_what_has_left_the_client()
    {
        var client = SignIn("青山");
        var rewards = 0;
        foreach (var (link, toast) in new[] { ("", "分享失败"), ("https://example.org", "链接已复制") })
        {
            client.In(() => ShareView.ShowLink("", "", "", link, new(ShareViewSourceType.LadIsAnswer, _ => rewards++)));
            client.Click("YPButton");
            client.Until(() => client.Shows(toast));
        }
        client.Until(() => rewards > 0);
        Assert.Equal(1, rewards);

        var path = Path.Combine(Folder, "saved.jpg");
        Assert.False(Save(() => null, () => ShareManager.ShareWithPhoto(SharePlatform.PL, "a", new PixelSize(32, 20))));
        Assert.False(Save(() => throw new IOException(), () => ShareManager.ShareWithPhoto(SharePlatform.PL, "a", new PixelSize(32, 20))));
        Assert.False(Save(() => File.Create(path), () => ShareManager.ShareWithPhoto(SharePlatform.PL, "a", new PixelRect(5, 5, 0, 9))));
        Assert.False(Save(() => File.Create(path), () => ShareManager.ShareWithPhotoPath(SharePlatform.PL, Path.Combine(Folder, "practice.db"))));
        Assert.False(File.Exists(path));
        var avatar = Server.Address.Web + Server.Context.Accounts.All.First().AvatarPath;
        Assert.True(Save(() => File.Create(path), () => ShareManager.ShareWithPhotoPath(SharePlatform.PL, avatar)));
        Assert.True(Save(() => File.Create(path), () => ShareManager.ShareWithPhoto(SharePlatform.PL, "a", new PixelSize(32, 20))));
        using var saved = SKBitmap.Decode(path);
        Assert.Equal((32, 20), (saved.Width, saved.Height));
        Assert.Matches(@"shareByUrl.[0-9a-f]{32}\.jpg$", client.In(() => ShareManager.BuildTempSharePath(new("https://example.org/v1.2/x"))));

        bool Save(Func<Stream?> choose, Func<Task<bool>> share)
        {
            client.In(() => DesktopShare.Inst.ChooseFile = _ => Task.FromResult(choose()));
            var sharing = client.In(share);
            client.Until(() => sharing.IsCompleted);
            return sharing.Result;
        }
    }

    [AvaloniaFact]
    public void A_web_page_shares_a_link_only_to_a_target_that_is_known()
    {
        var client = SignIn("青山");
        client.In(() => Entrances.Open.PageShare("shareUrl", """{"platform":"other","url":"https://example.org/a"}"""));
        client.Tick();
        Assert.False(client.Shows("链接已复制"));
        client.In(() => Entrances.Open.PageShare("shareUrl", """{"platform":" Timeline ","url":"https://example.org/a"}"""));
        client.Until(() => client.Shows("链接已复制"));
    }

    [AvaloniaFact]
    public void A_phone_hands_links_and_pictures_to_the_app_and_the_scene_of_the_target()
    {
        var (client, host) = (SignIn("青山"), new RecordingHost());
        var avatar = Server.Address.Web + Server.Context.Accounts.All.First().AvatarPath;
        client.In(() => NativeUtilsWrapper.Inst.Host = host);
        (Func<Task<bool>> Share, string Call)[] cases =
        [
            (() => ShareManager.ShareWithUrl(SharePlatform.YPZone, "title", "words", "link"), "YPShareUrlToYPZONE title words link"),
            (() => ShareManager.ShareWithUrl(SharePlatform.PLZone, "title", "words", "link"), "ParloShareUrl 1 link title words"),
            (() => ShareManager.ShareWithPhoto(SharePlatform.YP, "a", new PixelSize(32, 20)), "YPShareImageToYP "),
            (() => ShareManager.ShareWithPhoto(SharePlatform.PL, "a", new PixelSize(32, 20)), "ParloShareImage 0"),
            (() => ShareManager.ShareWithPhotoPath(SharePlatform.PLZone, avatar, "missing.png"), "ParloShareImageByPath 1"),
        ];
        foreach (var (share, call) in cases)
        {
            var sharing = client.In(share);
            client.Until(() => sharing.IsCompleted);
            Assert.Contains(host.Calls, made => made.StartsWith(call, StringComparison.Ordinal));
        }
        host.Denied = "IsInstallParlo";
        client.In(() => ShareManager.ShareWithUrl(SharePlatform.PL, "title", "words", "link"));
        client.Until(() => client.Shows("设备未安装飞笺!"));
    }

    [AvaloniaFact]
    public void The_share_area_gets_its_stone_when_the_screen_starts()
    {
        var (client, area) = (SignIn("青山"), new Avalonia.Controls.Canvas());
        var board = client.In(() => new SceneObject().Add(new FGUI_ShareBoard(area)));
        client.In(() => Msgs.Inst.Fire(eEventType.FGUI_SHAREBOARD_INIT_START));
        Assert.Single(area.Children);
        board.DelayShowStonePiece();
        Assert.Empty(area.Children);
    }

    [Fact]
    public void A_thumbnail_is_shrunk_only_when_it_is_too_long()
    {
        var noise = new byte[300 * 300 * 4];
        new Random(1).NextBytes(noise);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(300, 300, SKColorType.Rgba8888, SKAlphaType.Unpremul), noise);
        var (large, fitting) = (image.Encode().ToArray(), noise[..ParloThumb.ParloThumbMaxBytes]);

        Assert.Same(fitting, ParloThumb.BuildParloThumb(large, fitting));
        Assert.Same(noise, ParloThumb.BuildParloThumb(noise));
        var thumbnail = ParloThumb.BuildParloThumb(large);
        Assert.InRange(thumbnail.Length, 1, ParloThumb.ParloThumbMaxBytes);
        Assert.Equal(new SKSizeI(150, 150), SKBitmap.DecodeBounds(thumbnail).Size);
    }

    [Fact]
    public void A_title_cannot_add_a_field_to_a_link() =>
        Assert.Equal("/?title=a%26uid%3D1&uid=7", ShareManager.Link("/?title={0}&uid={1}", "a&uid=1", 7));

    [Fact]
    public void A_code_has_a_margin_of_one_module_before_its_corner_mark()
    {
        // The smallest code has 21 modules: with the margin, ten pixels each.
        using var code = QRCodeWrapper.GenerateQRCode("go", SKColors.Blue, size: 230);
        Assert.Equal([SKColors.White, SKColors.Blue, SKColors.White, SKColors.Blue], new[] { 5, 15, 25, 45 }.Select(at => code.GetPixel(at, at)));
    }

    [Fact]
    public void Filters_of_a_plain_picture_give_the_known_colours()
    {
        using var plain = new SKBitmap(4, 4);
        plain.Erase(new SKColor(30, 60, 90));
        (Func<SKBitmap, SKBitmap> Filter, SKColor Expected)[] cases =
        [
            (TextureFilters.SetGrayscale, new(60, 60, 60)), (TextureFilters.SetNegative, new(225, 195, 165)),
            (TextureFilters.SetRelief, new(128, 128, 128)), (TextureFilters.SetSoft, new(30, 60, 90)), (TextureFilters.SetSharp, new(30, 60, 90)),
            (picture => TextureUtility.ScaleTextureRGB24(picture, 8, 8)!, new(30, 60, 90)),
        ];
        foreach (var (filter, expected) in cases)
        {
            using var filtered = filter(plain);
            Assert.Equal(expected, filtered.GetPixel(1, 1));
        }
        Assert.Equal(new(2), TextureFilters.ColorLerpUnclamped(new(0), new(1), 2));
    }
}
