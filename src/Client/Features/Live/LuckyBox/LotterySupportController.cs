using lucky_box_svr;
using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Live;

/// <summary>Keeps the round of lucky boxes, and chooses the window that tells of a draw.</summary>
public sealed class LotterySupportController : WatchedSingleton<LotterySupportController>
{
    const string AwardLink = "LotterySupprot_href";

    public LotterySupportModel Model { get; } = new();

    /// <summary>Boxes that a gift earns go into the round at once.</summary>
    public bool UsesBoxesAtOnce { get; set; } = true;

    public static bool IsShowLotterySupportView => WindowManger.Inst.Find<LotterySupportBigAwardView>() is not null;

    public static bool IsOffered => HearsOfAwards && !UtilityTools.IsChampionBlocked && !UtilityTools.IsGooglePlayChannel;

    static bool HearsOfAwards => ChampionModel.Inst.AllowChampion && !AppData.Inst.ThisVersionInReview;

    /// <summary>No award interrupts a game or a photo.</summary>
    static bool IsUserBusy => SceneMgr.Inst.CurSceneName is SceneType.GamingScene or SceneType.QivPhotoRecognitionScene;

    public static void ShowLotterySupportView()
    {
        if (!UtilityTools.IsChampionBlocked)
            AppUIManager.Inst.OpenFGUIByWindow(new LotterySupportBigAwardView());
    }

    public static void HideLotterySupportView() => WindowManger.Inst.Find<LotterySupportBigAwardView>()?.Close();

    public static void AwardPromptNotify(int countdown)
    {
        if (IsOffered && !IsShowLotterySupportView && SceneMgr.Inst.CurSceneName != SceneType.GamingScene)
            ChoosePrizeOpenView.Show(countdown);
    }

    public void ShowAwardRankInfo()
    {
        if (!IsUserBusy)
            AppUIManager.Inst.OpenFGUIByWindow(new ChosenPrizeRankView(Model.awardList, Model.myAward));
    }

    public void UseLuckyBoxRequest(int useNum) => LuckyBoxCommand.UseLuckyBoxRequest(Model.Round.round_id ?? 0, useNum);

    /// <summary>A gift has earned so many boxes. Those that the round no longer takes are kept for the next.</summary>
    public void UserGiftCall(int boxes)
    {
        if (Model.OpenableOf(boxes) is > 0 and var openable && UsesBoxesAtOnce)
            UseLuckyBoxRequest(openable);
    }

    internal void SetNotifyAwardInfo(UserLuckyBoxAward? own, List<LuckyBoxBigAward> bigAwards)
    {
        if (!HearsOfAwards)
            return;
        (Model.myAward, Model.awardList) = (own, bigAwards);
        if (own?.is_big_award == true || IsShowLotterySupportView)
            ShowAwardRankInfo();
        else if (!IsUserBusy)
            AppUIManager.Inst.OpenFGUIByWindow(new LotterySupportSmallAward());
    }

    internal void SetFetchAwardInfo(UserLuckyBoxAward? own, List<LuckyBoxBigAward> bigAwards)
    {
        (Model.myAward, Model.awardList) = (own, bigAwards);
        if (IsShowLotterySupportView)
            ShowAwardRankInfo();
    }

    /// <summary>Everybody hears this. Who took part hears of the own award too, before or after, and keeps it.</summary>
    internal void NotifyAllAwardInfo(List<LuckyBoxBigAward> bigAwards)
    {
        if (Model.Own.used_box_num > 0)
            Model.awardList = bigAwards;
        else
            SetFetchAwardInfo(null, bigAwards);
        if (!UtilityTools.IsChampionBlocked && bigAwards is [var first, ..])
            ChatHallController.Inst.SettleHallDetailInfoData(Announcement(first));
    }

    ChatInfo Announcement(LuckyBoxBigAward award) => new()
    {
        iType = ChatInfo.Type.LuckyBox,
        m_chatPlayerInfo = new() { szNick = StrUtil.GetStr("系统消息") },
        msg_content = StrUtil.GetStr(
            "[color=#ff0000][url=LotterySupprot_href][u]天选之人！ 恭喜{0}在福袋声援中夺得天选大奖{1}墨币！[/u][/url][/color]",
            RichText.Escape(UserInfoHelp.GetReadableName(award.nickname ?? "", award.englishname ?? "")),
            StringHelper.FormatMoneyWithComma(award.award_money ?? 0)).Replace($"[url={AwardLink}]", $"[url={ChatList.LineLink}]"),
        Tapped = ShowAwardRankInfo,
    };
}
