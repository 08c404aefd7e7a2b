using LegacyQivwq;
using pos_judge_svr;
using proto;
using static proto.CURVESTATUS;

namespace Mochuan.Client.Features.Ai;

/// <summary>Offers the usual review of a record and its report, and buys recommendations for single moves.</summary>
public sealed class OrlenFupanView(RecordReview review, Template offers) : Component
{
    const int UsualPrice = 5, RecommendationsPerExchange = 20;
    const int NoReviewsLeft = (int)USER_ZEROCOUNT, BeingFetched = (int)Curve_FETCHING, HasReport = -100;
    const double SecondsBetweenRequests = 2;

    static readonly Dictionary<CURVESTATUS, string> CurveErrors = new()
    {
        [QIPU_NOTSELF] = "不是自己棋谱",
        [QIPU_NOT19ROAD] = "不是19路",
        [USER_NOTEXIST] = "队列位置，用户不存在",
        [REC_FETCHING] = "推荐正在拉取中",
        [REC_ZEROCOUNT] = "没有推荐次数了",
        [REC_FIRSTCURVE] = "需要先拉取胜率曲线",
        [MENU_NOCONTENT] = "没有菜单",
    };

    /// <summary>The review has been paid for.</summary>
    bool isEixtCurve;

    /// <summary>The server is still working on the curve, and is asked again until it has it.</summary>
    bool isBeingFetched;

    /// <summary>The points that buy more recommendations.</summary>
    public static int ExchangePrice => Data.orlenreplayscore >= 1 ? Data.orlenreplayscore : UsualPrice;

    static OrlenData Data => OrlenData.Inst;

    /// <summary>What the button of the usual review says below its name.</summary>
    public static string ReviewText(bool isBeingFetched, bool isPaid) => isBeingFetched ? StrUtil.GetStr("分析中")
        : isPaid ? StrUtil.GetStr("查看")
        : StrUtil.GetStr("{0}积分", Data.orlenreplayscore);

    public static void TellBeingFetched() => Tips.Show(StrUtil.GetStr("正在获取澄弈复盘，请稍候"));

    public static void TellCurveError(int code) =>
        NewAlert.ShowAlert(CurveErrors.TryGetValue((CURVESTATUS)code, out var text) ? StrUtil.GetStr(text) : StrUtil.GetStr("错误信息{0}", code), AlertType.Ok);

    /// <summary>Buys the candidates of the position after a move; the empty board has none.</summary>
    public async void ClickRec(int move)
    {
        if (move == 0 || review.Coach?.TryBlockNonSelfAiCoachOrlenRecommend(move + 1) == true)
            return;
        var tip = new ExchangeTip(ExchangePrice, RecommendationsPerExchange);
        var wait = AiPrompts.ShowWait(this);
        var answer = review.Coach is { HasReport: true } coach
            ? await coach.Recommend(move + 1).For(this)
            : await KatagoCommand.NewOrlenRecommandRequest(this, review.Id, move + 1, review.Card.RecType).Quietly();
        wait.Close();
        if (answer.Reply is not { } reply)
        {
            AiPrompts.ReqKatagoError(answer.Code, answer.Refusal?.result_str, review.Card.UseSinglePoint);
            return;
        }
        var (hand, candidates) = (reply.hand ?? reply.recommendt?.hand ?? 0, Candidates(reply.recommendt));
        if (reply.qipu_id != review.Id || hand < 1 || candidates.Count == 0)
        {
            Tips.Show(StrUtil.GetStr("暂无推荐数据"));
            return;
        }
        Data.SetRecommendCount(reply.rec_usetimes, reply.rec_lefttimes);
        tip.ShowIfPaid();
        if (review.Record.setPiece.GetLastViewRound() == hand - 1 && XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
        if (review.Mode == ReviewMode.Normal)
            review.ApplySingleReplayRecommendHand(hand, candidates);
    }

    protected override void OnCreated()
    {
        offers.OnClick("RZFPNromal", OnClickOrlenfupan);
        Data.Watch(this, ShowLabels);
        Data.ReqOrLenScore();
        ReqOrlenfupanStatus();
        Object.Add(new ReportOffer(review.Id, offers, ShowReport));
    }

    void ShowReport(string text)
    {
        review.OrlenWinrateModel.SetGaojiDataNew(review.Record.setPiece, text, review.Record.board.size);
        review.Switch(ReviewMode.Upper);
    }

    void ShowLabels() => offers.Say("RZFPNromalDesc", ReviewText(isBeingFetched, isEixtCurve));

    async void ReqOrlenfupanStatus()
    {
        var answer = await LegacyTCPService.Inst.Ask<OrlenSummaryReq, OrlenSummaryResp>(
            this, MsgTypeID.MTID_CS_QUERYORLENSUMMARY, MsgTypeID.MTID_SC_QUERYORLENSUMMARY, new() { uid = UserInfoData.Inst.Self.uid, qipu_id = review.Id }).Quietly();
        isEixtCurve |= answer.Reply is { existCurve: 1 } summary && review.IsAbout(summary.qipu_id);
        ShowLabels();
    }

    async void OnClickOrlenfupan()
    {
        if (review.Coach is { HasReport: true } coach)
        {
            coach.OpenReport();
            return;
        }
        if (isBeingFetched)
        {
            TellBeingFetched();
            return;
        }
        // Noted now: a late summary may already tell of this very purchase.
        var wasPaid = isEixtCurve;
        var wait = AiPrompts.ShowWait(this);
        var answer = await KatagoCommand.NewOrlenReplayRequest(this, review.Id).Quietly();
        wait.Close();
        OnReviewReply(answer, wasPaid);
        if (isBeingFetched)
            TellBeingFetched();
    }

    async void AskAgain(bool wasPaid) => OnReviewReply(await KatagoCommand.NewOrlenReplayRequest(this, review.Id).Quietly(), wasPaid);

    void OnReviewReply(Answer<NewOrlenReplayResponse> answer, bool wasPaid)
    {
        var isLate = isBeingFetched;
        isBeingFetched = answer.Code == BeingFetched;
        ShowLabels();
        if (answer.Code is not { } result || !review.IsAbout((answer.Reply ?? answer.Refusal)!.qipu_id))
            Tips.TellNoAnswer();
        else if (answer.Reply is { } reply)
            ShowReview(reply, wasPaid, isLate);
        else if (result is NoReviewsLeft or (int)POS_ERR_CODE.NEC_ORLEN_SCORE_NOT_ENOUGH)
            AiPrompts.OfferPoints(areTooFew: true);
        else if (isBeingFetched)
            Delay(SecondsBetweenRequests, () => AskAgain(wasPaid));
        else if (result == HasReport)
            NewAlert.ShowAlert(StrUtil.GetStr("已申请高级澄弈复盘,无需再申请澄弈复盘"), AlertType.Ok);
        else
            TellCurveError(result);
    }

    void ShowReview(NewOrlenReplayResponse reply, bool wasPaid, bool isLate)
    {
        isEixtCurve = true;
        if (review.ShowsReport)
            return;
        Apply(reply);
        Data.SetRecommendCount(reply.rec_usetimes, reply.rec_lefttimes);
        review.Switch(ReviewMode.Normal);
        if (wasPaid)
            return;
        var success = StrUtil.GetStr("澄弈胜率曲线申请成功。现在可申请澄弈推荐招法，每局最多可申请{0}次", Data.RecTotalNum);
        // One who has gone on meanwhile is not interrupted.
        if (isLate)
            Tips.Show(success);
        else
            NewAlert.ShowAlert(success, AlertType.Ok);
    }

    /// <summary>Draws the curves. While the engine still looks longer where it sees mistakes, they become truer, and the page is not disturbed.</summary>
    void Apply(NewOrlenReplayResponse reply)
    {
        review.OrlenWinrateModel.SetOrlenCurve(reply.winrate, reply.score_ary.Count == reply.winrate.Count ? reply.score_ary : [], review.Record);
        foreach (var bought in reply.recommend_list.Where(bought => bought.hand >= 1))
            review.ApplySingleReplayRecommendHand(bought.hand!.Value, Candidates(bought));
        review.Refresh();
        if (!string.IsNullOrEmpty(reply.result_str))
            Delay(SecondsBetweenRequests, Renew);
    }

    async void Renew()
    {
        var answer = await KatagoCommand.NewOrlenReplayRequest(this, review.Id).Quietly();
        if (answer.Reply is { } reply && review.IsAbout(reply.qipu_id) && review.Mode == ReviewMode.Normal && !review.ShowsReport)
            Apply(reply);
    }

    List<KatagoData> Candidates(NewOrlenReplayRecommend? recommendation) => KatagoData.From(recommendation?.orlen_result, review.Record.board.size);
}
