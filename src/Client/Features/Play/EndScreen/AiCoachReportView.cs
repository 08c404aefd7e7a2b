using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Share;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The coach's report on the game that has just ended.</summary>
public sealed class AiCoachReportView(FetchGameCoachReportResponse report, Action closed) : FGUIWindowBaseView
{
    const int NoMember = 1;

    static readonly string[] Titles = ["qiliText", "wenheText", "handText"];

    protected override string TemplateAddress => "ui://AiCoach/AiCoachReport";

    bool IsMyBlack => AiCoachQiLiView.IsMyBlack(report.game_users);

    public static void ShowAiCoachReportView(FetchGameCoachReportResponse report, Action closed) =>
        AppUIManager.Inst.OpenFGUIByWindow(new AiCoachReportView(report, closed));

    /// <summary>Shows the report or the coach's offer, if the server has either, and then goes on.</summary>
    public static async void ShowAfterGame(Component owner, Action goOn)
    {
        var id = (long)GameSvrMgr.Inst.Chess_id;
        var reply = (await AiCoachService.FetchGameCoachReportRequest(owner, id, GameSvrMgr.Inst.GetRoomKey()).Quietly()).Reply;
        if (reply is { show_report: 1 } && KatagoCommand.IsAbout(id, reply.chess_id))
            ShowAiCoachReportView(reply, goOn);
        else if (reply?.app_sale_info is { title.Length: > 0 } sale)
            AiCoachExpCardGameEndView.ShowAiCoachExpCardGameEndView(sale, goOn);
        else
            goOn();
    }

    public override void Back()
    {
        Close();
        closed();
    }

    protected override void Bind(Template root)
    {
        var table = root.Child<Template>("AiCoachQiLi");
        AiCoachQiLiView.LoadInfo(table, report.game_users, report.summary);
        foreach (var (name, title) in Titles.Zip(report.tags))
            table.Say(name, title);
        root.Child<Label>("renewalDay").Content = StrUtil.GetStr("剩余{0}天", report.remain_day ?? 0);
        root.SetGObjectVisble("renewalDay", report.remain_day > 0);
        root.SetGObjectVisble("ShareButton", report.share_info is { is_share: 1, share_url.Length: > 0 });
        root.Child<Button>("openAiCoach").Content = StrUtil.GetStr(report.remain_tip_state == NoMember ? "开通AI私教" : "续费AI私教");
        ShowCurves(root.Child<CureLine>("CureLine"), root.Child<Template>("CureLegend"));
        root.OnClick("close", Back);
        root.OnClick("openAiCoach", () => AiCoachVipView.ShowFor(() =>
            AiCoachConversion.Start(this, (long)GameSvrMgr.Inst.Chess_id, StrUtil.GetStr("分析超时，请前往棋谱查看"), OfferRecord)));
        root.OnClick("ReportButton", OpenRecord);
        root.OnClick("ShareButton", ShareLink);
        root.OnClick("ScreenShotButton", () => ShareView.ShowView(
            new(ShareViewSourceType.ScreenShot), target => ShareManager.ShareWithPhoto(target, "shareByAiReport", root.Child<Control>("card")).Forget()));
        AiCoachController.WhenBought(this, () => Root.SetGObjectVisble("openAiCoach", false));
    }

    static void OpenRecord() => QivGameEndController.Inst?.GetChessRecord().Forget();

    /// <summary>What the purchase has brought is seen first.</summary>
    static void OfferRecord()
    {
        if (WindowManger.Inst.Find<AwardView>() is { } award)
            award.WhenDestroyed(Ask);
        else
            Ask();

        static void Ask() => NewAlert.Confirm(StrUtil.GetStr("分析成功，是否前往棋谱查看"), OpenRecord);
    }

    void ShowCurves(CureLine chart, Template legend)
    {
        var (hands, sign, withLead) = (report.hands_analysis, IsMyBlack ? 1 : -1, report.show_score_lead == 1);
        chart.InitComponent(legend);
        chart.InitialCureLimit(100, hands.Count);
        chart.SetCureLineDesc(StrUtil.GetStr(IsMyBlack ? "黑胜率(%)" : "白胜率(%)"), StrUtil.GetStr(IsMyBlack ? "黑领先(子)" : "白领先(子)"));
        chart.DrawRedLineRenderLine(hands.Select(after =>
            OrlenCurves.WinratePoint(50 + sign * ((after.win_rate ?? 0) / 100f - 50), after.hand ?? 0, after.hand ?? 0)));
        chart.DrawBlueLineRenderLine(hands.Where(_ => withLead).Select(after => OrlenCurves.KomiPoint(sign * (after.score_lead ?? 0) / 100f, after.hand ?? 0)));
    }

    void ShareLink()
    {
        var share = report.share_info;
        var link = $"{share.share_url}?chess_id={GameSvrMgr.Inst.Chess_id}&color={(IsMyBlack ? 1 : 2)}";
        ShareView.ShowLink("", StrUtil.GetStr(share.share_title ?? ""), StrUtil.GetStr(share.share_desc ?? ""), link);
    }
}
