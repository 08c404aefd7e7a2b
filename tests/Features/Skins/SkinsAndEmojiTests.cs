using System.Runtime.InteropServices;
using Mochuan.Client.Features.Invitations;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Skins;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Tests.Features.Skins;

public sealed class SkinsAndEmojiTests : ClientTests
{
    const int Walnut = 3, Night = 6, Fire = 3;

    [AvaloniaFact]
    public void A_shared_skin_is_seen_by_the_opponent_until_he_wants_his_own()
    {
        var (host, guest) = (SignIn("青山"), SignIn("白云"));
        host.In(() => SkinWindow.Show(ChessBoardSkinType.Game));
        Pick(host, "skin", Night);
        host.Until(() => host.Shows("开通VIP即可解锁该装饰"));
        host.Click("cancle");
        Pick(host, "skin", Walnut);
        Check(host, "CheckShare");
        host.Click("Colse");

        Begin(host, guest);
        guest.Until(() => SkinOf(host) == Walnut && SkinOf(guest) == Walnut && guest.Shows("对手分享了皮肤"));
        guest.Click("SkinBtn");
        Check(guest, "CheckSelf");
        guest.Until(() => SkinOf(guest) == 1);
        Pick(guest, "skin", 2);
        guest.Until(() => SkinOf(guest) == 2);
        Assert.Equal(Walnut, SkinOf(host));
    }

    [AvaloniaFact]
    public void A_skin_for_games_is_at_once_on_the_board_of_a_record()
    {
        var player = SignIn("青山");
        player.Click("JiPuButton");
        player.In(() => SkinWindow.Show(ChessBoardSkinType.Game));
        Pick(player, "skin", Walnut);
        player.Until(() => player.Find<RezovEvBoard>("board").chessBoardSkin?.skin_id == Walnut);
    }

    /// <summary>An option can be changed as soon as it is known.</summary>
    static void Check(TestClient client, string option)
    {
        client.Until(() => client.Find<CheckBox>(option).IsEffectivelyEnabled);
        client.Click(option);
    }

    [AvaloniaFact]
    public void Fire_lands_on_the_receiver_on_both_screens_and_only_the_first_payment_is_asked_about()
    {
        var (host, guest) = (SignIn("青山"), SignIn("白云"));
        Begin(host, guest);
        var coins = Coins();
        host.Click("MagicFaceBtn");
        Pick(host, "emoji", Fire);
        host.Click("sure");
        guest.Until(() => host.FindAll<Picture>("MagicFace").Any() && guest.FindAll<Picture>("MagicFace").Any());
        Assert.Equal((true, false), (IsOnTheRight(host), IsOnTheRight(guest)));
        Assert.Equal(coins - 500, Coins());

        host.Click("MagicFaceBtn");
        Pick(host, "emoji", Fire);
        host.Until(() => Coins() == coins - 1000);

        long Coins() => Server.Context.Wallet.Balance(host.Uid, Asset.Coins);

        static bool IsOnTheRight(TestClient client) => Canvas.GetLeft(client.Find<Picture>("MagicFace")) > 300;
    }

    [AvaloniaFact]
    public void The_winner_s_video_is_fetched_during_the_game_and_leads_to_the_result()
    {
        var player = SignIn("青山");
        var strongest = Server.Context.Accounts.All.Where(account => account.IsHouse).MaxBy(account => account.Grade)!;
        player.In(() => InvitData.Inst.Send(new() { MyStoneColor = InviteColor.Black }, new(strongest.Uid, "", 86)));
        player.Until(() => player.Screen == SceneType.GamingScene);
        var address = player.In(() => PlayerMgr.Inst.OpponentUserInfo!.avatar_video_url);
        player.Until(() => File.Exists(player.In(() => GameEndVideoCache.GetPlayPath(address))));

        var (ends, wasSeen) = (0, false);
        player.In(() => ((QivGameView)SceneMgr.Inst.CurrentScene!)
            .WaitWinnerEndVideosThen(Rules.Model.StoneColor.SC_WHITE, () => ends++, EndVideos.Of(PlayerMgr.Inst.OpponentUserInfo)));
        player.Until(() =>
        {
            wasSeen |= player.FindAll<Picture>("RightVideo").Any();
            return ends > 0;
        });
        Clock.Tick();
        Assert.Equal((1, NativeLibrary.TryLoad("libvlc.so.5", out _)), (ends, wasSeen));
    }

    [AvaloniaFact]
    public void A_video_whose_download_fails_is_asked_for_again()
    {
        var requests = 0;
        Server.Context.Web.AddFile("/clip.mp4", "video/mp4", _ => ++requests == 1 ? null : [1, 2, 3]);
        var (player, address) = (SignIn("青山"), Server.Context.Web.Address + "/clip.mp4");
        foreach (var isKept in new[] { false, true })
        {
            var download = player.In(() => GameEndVideoCache.Inst.Prefetch(address));
            player.Until(() => download.IsCompleted);
            Assert.Equal(isKept, File.Exists(player.In(() => GameEndVideoCache.GetPlayPath(address))));
        }
    }

    static int? SkinOf(TestClient client) => client.Find<RezovEvBoard>("MainBoard").chessBoardSkin?.skin_id;

    static void Begin(TestClient host, TestClient guest)
    {
        var invitee = new Invitee(guest.Uid, "", 86);
        host.In(() => InvitData.Inst.Send(new(), invitee));
        guest.Until(() => guest.Shows("邀你来战"));
        guest.Click("sure");
        host.Until(() => host.Screen == SceneType.GamingScene && guest.Screen == SceneType.GamingScene);
    }

    static void Pick(TestClient client, string tile, int number)
    {
        client.Until(() => client.FindAll<Button>(tile).Count() >= number);
        client.Click(client.FindAll<Button>(tile).ElementAt(number - 1));
    }
}
