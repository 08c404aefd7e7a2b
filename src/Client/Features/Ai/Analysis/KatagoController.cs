using pos_judge_svr;
using AiScene = pos_judge_svr.SceneType;

namespace Mochuan.Client.Features.Ai;

/// <summary>Gets candidates for the position of one page: from what it knows, or else from the server.</summary>
/// <remarks>A page with a <see cref="TryMode"/> leaves all its handlers to <see cref="AiStudy"/>.</remarks>
public sealed class KatagoController(KatagoViewInterface view) : Component
{
    /// <summary>A request went unanswered, so that its answer may yet arrive in the place of a later one.</summary>
    bool answerIsOverdue;

    /// <summary>The user wants to see the line of this candidate.</summary>
    public event Action<KatagoData>? OnSelectPoint;

    /// <summary>There are candidates for this position, which the page may have left meanwhile.</summary>
    public event Action<ReqKatagoParam, List<KatagoData>>? OnResponseKatago;

    /// <summary>The position to analyse. Every page sets it.</summary>
    public Func<ReqKatagoParam> OnReqKatagoParam { get; set; } = null!;

    /// <summary>Lets the page ask something first, such as who is to move. The analysis starts when it runs the action.</summary>
    public Action<Action> BeforeRequest { get; set; } = goOn => goOn();

    public KatagoModel Model { get; } = new();

    public AiScene OrlenScene { get; set; } = AiScene.ST_CHESSBOOK;

    /// <summary>The board was left and is gone on with: it has used some of its recommendations.</summary>
    public bool IsOpenedAgain { get; set; }

    /// <summary>The record whose own recommendations pay for an analysis, and its kind; zeros for none.</summary>
    public (long Id, int Type) Record { get; set; }

    /// <summary>The points that one exchange costs, and the recommendations that it buys.</summary>
    public int consume_score { get; private set; }
    public int convert_card { get; private set; }

    static OrlenData Data => OrlenData.Inst;

    public List<KatagoData>? FindKataGoData(string pieces) => Model.GetKatagoByBranch(pieces, out _);

    public void SelectPoint(KatagoData candidate) => OnSelectPoint?.Invoke(candidate);

    public async void RequestKataGoAiCard()
    {
        if (await KatagoCommand.RequestFetchKataGoAiCard(this, IsOpenedAgain ? AiScene.ST_UNKOWN : OrlenScene).Quietly() is not { Reply: { } card })
            return;
        (consume_score, convert_card) = (card.consume_score ?? 0, card.convert_card ?? 0);
        if (Record.Id == 0 && card.convert_card > 0)
            Data.SetRecommendCount(card.convert_card - card.card_count, card.card_count);
        Data.SetPrices(card);
    }

    public void RequestKatago() => BeforeRequest(() =>
    {
        var position = OnReqKatagoParam() with { scene = OrlenScene, qipuId = Record.Id, chessbookType = Record.Type };
        // A lone candidate is no answer to the wish for several.
        if (Model.GetKatagoByBranch(position.pieces, out var multi) is { } known && (multi || known.Count > 1 || !view.IsSelectMorePoint))
            Show(position, known);
        else if (position.currentclolor != ReqKatagoParam.NoColor)
            Ask(position);
    });

    protected override void OnCreated()
    {
        Model.ReadLoadKatago();
        // The page names its scene first.
        Delay(0, () =>
        {
            RequestKataGoAiCard();
            Data.GetOrlenConfig();
        });
    }

    /// <summary>An analysis that has been paid for is kept, even when the page was left before the reply.</summary>
    async void Ask(ReqKatagoParam position)
    {
        var tip = new ExchangeTip(consume_score, convert_card);
        var wait = AiPrompts.ShowWait(this, position);
        var answer = await KatagoCommand.RequestKatago(UserSession.Current, position, view.RecType).Quietly();
        wait.Close();
        var candidates = KatagoData.From(answer.Reply?.orlen, position.boardsize);
        if (answerIsOverdue)
            candidates.RemoveAll(candidate => !position.Allows(candidate.Point));
        Model.AddKatago(position.pieces, candidates, answer.Reply?.orlen?.multi == true);
        if (IsGone)
            return;
        if (answer.Reply is not { } reply)
        {
            answerIsOverdue |= answer.IsSilent;
            AiPrompts.ReqKatagoError(answer.Code, answer.Refusal?.result_str, view.UseSinglePoint);
            return;
        }
        TakeCounts(reply);
        tip.ShowIfPaid();
        if (candidates.Count == 0)
            Tips.Show(StrUtil.GetStr("暂无推荐数据"));
        Show(position, candidates);
    }

    void TakeCounts(OrlenReplayResponse reply)
    {
        var total = convert_card > 0 ? convert_card : Data.RecTotalNum;
        if (Record.Id > 0 && reply.replay_chessbook_id == Record.Id)
            Data.SetRecommendCount(reply.replay_used_times, reply.replay_remaining_times);
        else if (Record.Id == 0 && total > 0 && reply.card_count is { } left)
            Data.SetRecommendCount(total - left, left);
        Data.SetScore(reply.score_count);
    }

    void Show(ReqKatagoParam position, List<KatagoData> candidates)
    {
        view.ShowKatago(candidates);
        OnResponseKatago?.Invoke(position, candidates);
    }
}
