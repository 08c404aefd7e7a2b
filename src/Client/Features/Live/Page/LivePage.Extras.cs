using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Guess;

namespace Mochuan.Client.Features.Live;

/// <summary>What only some rooms have: the quick report, the arena's bar, support, gifts and red packets.</summary>
public sealed partial class LivePage
{
    const double SecondsUntilHint = 1;

    GiftWindow giftWindow = null!;

    static void BindRedPacket(Template root)
    {
        root.Pages("RedPackets").Page = QivRedPacketController.IsOffered ? 1 : 0;
        root.OnClick("sendRedPacket", () =>
        {
            var room = BroadcastCommand.Inst.CurBrocastRoomKey;
            QivRedPacketController.ShowSendRedPacket(room.room_id ?? 0, isNewFrame: room.server_type == ServerType.GAME_SVR);
        });
    }

    void BindReportAndArena(Template root)
    {
        root.OnClick("goReport", Object.Add<QuickReportEntry>().Open);
        var arena = Object.Add(new ChallengeStatusView(root.Child<Template>("ChallengeCom")));
        controller.Refreshed += () =>
        {
            arena.Show(LiveInfo.Game, BroadcastCommand.Inst.CurBrocastRoomKey);
            ChallengeStatusView.SetChallengeWin(root.Child<Template>("whiteChallengeWin"), LiveInfo.Game.whitePlayer);
            ChallengeStatusView.SetChallengeWin(root.Child<Template>("blackChallengeWin"), LiveInfo.Game.blackPlayer);
        };
    }

    void BindSupport(Template root)
    {
        var bar = root.Child<Template>("guessGroup");
        var support = Object.Add(new SupportBar(bar, () => StoneColor.SC_WHITE));
        Repeat(SecondsUntilHint, SecondsUntilHint, () => PointAt(bar));
        root.OnClick("LiveStatus", support.Open);
        controller.Refreshed += () => support.IsOffered = AppData.Inst.CurrentUIStyle != AppUIStyleType.IosPreview
            && !LiveInfo.IsGuessNextHandRoom && AppData.Inst.IsThisRoomGuessingEnabled(LiveInfo.Inst.PCRoomID, LiveInfo.Inst.IsBettingRoom);
    }

    /// <summary>The hint comes once per installation, so it waits until the bar can be seen and used.</summary>
    void PointAt(Template bar)
    {
        // In a wide window the hint lies over the column that the head begins, not over the whole page.
        if (IsRunning && bar.IsEffectivelyVisible && !LiveInfo.Game.isGameEnd && !AppUIManager.Inst.HasPanel
            && bar.TranslatePoint(new(bar.Bounds.Width / 2, bar.Bounds.Height), Root.Child<Panel>("Head")) is { } place)
            LiveQianyiTIps.Show(place.X, place.Y);
    }

    void BindGifts(Template root)
    {
        giftWindow = Object.Add(new GiftWindow(root.Child<Template>("GiftWindow")));
        Object.Add(new ChampionInChatView(root.Child<Template>("championInChatView")));
        Object.Add(new ChampionSlotView(root.Child<Template>("ChampionSlots"), () => controller.Tab == LiveTab.Chat));
        root.OnClick("ChatGift", giftWindow.Open);
        root.OnClick("TabChampion", () => Msgs.Inst.Fire(eEventType.Init_Champion_In_ChatView));
        giftWindow.OfferChanged += OfferGifts;
        controller.RoomChanged += () =>
        {
            giftWindow.Close();
            (ChampionModel.Inst.CurRooomChampionDetial, ChampionModel.Inst.GetGamePresentSumResponse) = (null, null);
            OfferGifts();
            ChampionSvrCommand.GetGiftConfigRequest();
            Msgs.Inst.Fire(eEventType.Init_Champion_In_ChatView);
        };
    }

    void OfferGifts()
    {
        var isOffered = ChampionModel.Inst.ShowChampion
            && !AppData.Inst.ThisVersionInReview && !UtilityTools.IsGooglePlayChannel && !UtilityTools.IsChampionBlocked;
        controller.NeedReRefreshBoard |= isOffered != controller.HasGiftTab;
        controller.HasGiftTab = isOffered;
        Root.Pages("Gifts").Page = isOffered ? 1 : 0;
    }
}
