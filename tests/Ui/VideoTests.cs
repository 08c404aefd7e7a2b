using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Threading;

namespace Mochuan.Tests.Ui;

public sealed class VideoTests : StageFixture
{
    const int Size = 64;

    readonly Picture picture = new() { Width = Size, Height = Size, Stretch = Avalonia.Media.Stretch.Fill };
    readonly List<string> heard = [];
    readonly FguiVideoPlayer player;

    public VideoTests()
    {
        stage.Show(picture, WindowLevel.Scene);
        player = FguiVideoPlayer.Attach(picture);
        player.Prepared += () => heard.Add("prepared");
        player.Completed += () => heard.Add("completed");
        player.Error += _ => heard.Add("error");
    }

    [AvaloniaTheory]
    [InlineData("/nowhere/end.mp4")]
    [InlineData("screen://")]
    public void Whoever_waits_for_a_video_that_cannot_be_played_hears_of_it(string address)
    {
        player.Play(address);
        Until(() => heard.Count > 0);
        Assert.Equal(["error"], heard);
    }

    [AvaloniaFact]
    public void A_video_that_did_not_come_with_the_client_is_an_error()
    {
        player.PlayClip("Video/nothing.mp4");
        Until(() => heard.Count > 0);
        Assert.Equal(["error"], heard);
    }

    [AvaloniaFact]
    public void A_video_plays_in_its_picture_as_transparent_as_its_lower_half_says()
    {
        Assert.SkipUnless(NativeLibrary.TryLoad("libvlc.so.5", out _), "This system has no libvlc");
        player.AlphaPack = FguiVideoAlphaPack.TopBottom;
        var file = WriteVideo();
        player.Play(file, loop: true);
        Until(() => heard.Count(word => word == "completed") == 2 || heard.Contains("error"));

        Assert.Equal(["prepared", "completed", "completed"], heard);
        Assert.Equal((0, 255), (AlphaAt(8), AlphaAt(Size - 8)));
        player.Dispose();
        Assert.Equal(0, AlphaAt(Size - 8));
    }

    /// <summary>Half a second of uncompressed frames: white, but for the lower left quarter.</summary>
    static string WriteVideo()
    {
        var path = Path.Combine(World.Current.Folders.Private, "end.y4m");
        using var file = File.Create(path);
        file.Write("YUV4MPEG2 W64 H64 F20:1 Ip A1:1 C420jpeg\n"u8);
        for (var frame = 0; frame < 10; frame++)
        {
            file.Write("FRAME\n"u8);
            file.Write([.. Enumerable.Range(0, Size * Size).Select(i => i / Size >= Size / 2 && i % Size < Size / 2 ? byte.MinValue : byte.MaxValue)]);
            file.Write([.. Enumerable.Repeat<byte>(128, Size * Size / 2)]);
        }
        return path;
    }

    int AlphaAt(int x)
    {
        Dispatcher.UIThread.RunJobs();
        using var shot = new RenderTargetBitmap(new PixelSize(Size, Size));
        using (var context = shot.CreateDrawingContext())
            picture.Render(context);
        var pixel = GC.AllocateArray<byte>(4, pinned: true);
        shot.CopyPixels(new PixelRect(x, Size / 2, 1, 1), Marshal.UnsafeAddrOfPinnedArrayElement(pixel, 0), 4, 4);
        return pixel[3];
    }
}
