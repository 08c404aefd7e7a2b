namespace Mochuan.Client.Features.Ai;

/// <summary>The AI's review of one record. It ends when the page shows another, and with it all requests that were made for it.</summary>
/// <param name="offers">The card "ui://Review/Offers".</param>
/// <param name="jingjieType">Above 0 for a record that has a detailed review.</param>
public sealed class RecordReview(long qipuId, int jingjieType, Template offers, KatagoView card) : Component
{
    /// <summary>What the server says of a record: it can be reviewed, or its report is ready.</summary>
    public const int Reviewable = 1, Reported = 2;

    const double SecondsBetweenTries = 2;

    /// <summary>There is more to show, or another mode.</summary>
    public event Action? Changed;

    /// <summary>A review has arrived and takes the place of what was shown.</summary>
    public event Action? Applied;

    public long Id => qipuId;

    public KatagoView Card => card;

    /// <summary>-1 until the server has answered.</summary>
    public int ChessReplayType { get; private set; } = -1;

    public ReviewMode Mode { get; private set; }

    /// <summary>The panel of the usual review and the report; null for a record that has none.</summary>
    public OrlenFupanView? Fupan { get; private set; }

    public AiCoachChessView? Coach { get; private set; }

    public OrLenWinrateModelWrapper OrlenWinrateModel { get; } = new();

    public OrlenWinrateModel Model => OrlenWinrateModel._roomModel;

    /// <summary>The user may buy or open a review that is not on screen yet.</summary>
    public bool HasOffer => jingjieType > 0 ? Mode == ReviewMode.None : Fupan is not null && Mode < ReviewMode.Upper;

    /// <summary>A report is on screen, which says more than the usual review.</summary>
    public bool ShowsReport => Mode > ReviewMode.Normal || Coach?.Report is not null;

    public ChessData Record => RoomManage.getChessbookRoom.GetChessData();

    /// <summary>Whether an answer that names this record, or none, is this one's.</summary>
    public bool IsAbout(long? answered) => KatagoCommand.IsAbout(qipuId, answered);

    public void SetReplayType(int type)
    {
        ChessReplayType = type;
        if (jingjieType == 0 && (type is Reviewable or Reported || AiCoachChessView.IsCoachType(type)))
        {
            Fupan ??= Object.Add(new OrlenFupanView(this, offers));
            Coach ??= Object.Add(new AiCoachChessView(this, offers));
        }
        SetCardScene();
        Changed?.Invoke();
    }

    public void Refresh() => Changed?.Invoke();

    public void Switch(ReviewMode mode)
    {
        Mode = mode;
        SetCardScene();
        Applied?.Invoke();
    }

    /// <summary>Takes the candidates that were bought for one move; the best of them corrects the curves.</summary>
    /// <param name="hand">The number of that move.</param>
    public void ApplySingleReplayRecommendHand(int hand, List<KatagoData> candidates)
    {
        if (candidates is not [var best, ..])
            return;
        var items = candidates.ConvertAll(WinrateItem.Of);
        Model.GaojiWinrate.SetEachRoundBlackWinRateArray(hand - 1, best.Point.side, items);
        Model.UpdateOrlenCureLine(hand - 1, candidates);
        if (items[0].BeginsAt(Record.setPiece.mainBranch[hand - 1]))
            Model.UpdateOrlenCureLine(hand, candidates);
        Changed?.Invoke();
    }

    protected override void OnCreated()
    {
        offers.Pages("ChessSupportType").Page = jingjieType > 0 ? 2 : 1;
        SetCardScene();
    }

    protected override void OnStarted()
    {
        if (jingjieType > 0)
            Object.Add(new OrLenJingJieView(this, offers, jingjieType));
        AskForReplayType();
    }

    /// <summary>The server knows what the record has, and whether it is of a game against the AI.</summary>
    public async void AskForReplayType()
    {
        if (qipuId <= 0)
            return;
        var answer = await KatagoCommand.SendNewOrlenChessReplayStatus(this, qipuId).Quietly();
        if (answer.Reply is { } status && IsAbout(status.qipu_id))
            SetReplayType(status.replay_type ?? 0);
        else if (answer.IsSilent)
            // Without it the page offers no review.
            Delay(SecondsBetweenTries, AskForReplayType);
    }

    /// <summary>
    /// Only the usual review has recommendations of its own: after it, the card needs the common ones again.
    /// Who opens a report may have paid for it, so the points are asked for, too.
    /// </summary>
    void SetCardScene()
    {
        var hadOwn = card.Controller.Record.Id != 0;
        card.Controller.Record = Mode == ReviewMode.Normal ? (qipuId, Coach is { HasReport: true } ? ReqKatagoParam.CoachReview : ReqKatagoParam.Review) : default;
        card.Controller.OrlenScene = jingjieType > 0 ? pos_judge_svr.SceneType.ST_ESSENCE
            : Mode == ReviewMode.Upper || ChessReplayType == Reported ? pos_judge_svr.SceneType.ST_REPLAY_GAOJI
            : Coach is { HasReport: true } ? pos_judge_svr.SceneType.ST_AICOACH_MAN
            : pos_judge_svr.SceneType.ST_CHESSBOOK;
        if (Mode == ReviewMode.Upper || (hadOwn && Mode != ReviewMode.Normal))
            card.Controller.RequestKataGoAiCard();
    }
}
