using LegacyQivwq;
using pos_judge_svr;
using proto;

namespace Mochuan.Client.Features.Ai;

/// <summary>What all screens with an AI share: the user's points, the prices, the recommendations left and the rules.</summary>
public sealed partial class OrlenData : WatchedSingleton<OrlenData>
{
    const int CategoryTabs = 4;

    /// <summary>Null before a server has named them.</summary>
    public int? orlenScore { get; private set; }

    public string PointsText => orlenScore is { } points ? $"{points}" : "–";

    /// <summary>The prices of a review and of a report, in points.</summary>
    public int orlenreplayscore { get; private set; } = 5;
    public int orlenreportscore { get; private set; } = 20;

    /// <summary>The recommendations of the record on screen, or those for boards that belong to no record.</summary>
    public int RecUseNum { get; private set; }
    public int RecRemainNum { get; private set; }
    public int RecTotalNum => RecUseNum + RecRemainNum;

    /// <summary>The judgements of photos.</summary>
    public int NotationUseNum { get; private set; }
    public int NotationRemainNum { get; private set; }

    /// <summary>Seconds between two questions for the place in the queue.</summary>
    public int recommend_freq { get; private set; } = 5;

    /// <summary>The rules, as paragraphs of lines.</summary>
    public IReadOnlyList<IReadOnlyList<string>> orlenExplain { get; private set; } = [];

    /// <summary>The categories of the detailed reviews.</summary>
    public IReadOnlyList<FixedShow> DicTabCatalogBtns { get; private set; } = [];

    /// <param name="points">Null where a reply names none.</param>
    public void SetScore(int? points)
    {
        orlenScore = points ?? orlenScore;
        TellChange();
    }

    public void SetRecommendCount(int? used, int? left)
    {
        (RecUseNum, RecRemainNum) = (used ?? 0, left ?? 0);
        TellChange();
    }

    public void SetPrices(FetchOrlenAiCardResponse card)
    {
        (orlenreplayscore, orlenreportscore) = (card.orlen_replay_score ?? orlenreplayscore, card.orlen_report_score ?? orlenreportscore);
        SetScore(card.score_count);
    }

    public async void RequestPrices()
    {
        if (await KatagoCommand.RequestFetchKataGoAiCard(this, pos_judge_svr.SceneType.ST_UNKOWN).Quietly() is { Reply: { } card })
            SetPrices(card);
    }

    public async void ReqOrLenScore()
    {
        if (await NewOrlenScoreController.AskPoints(this).Quietly() is { Reply: { } reply })
            SetScore(reply.curscore);
    }

    public async void GetOrlenConfig()
    {
        var answer = await LegacyTCPService.Inst.Ask<ConfigReq, ConfigResp>(this, MsgTypeID.MTID_CS_GETCONFIG, MsgTypeID.MTID_SC_GETCONFIG, new() { uid = Uid }).Quietly();
        if (answer.Reply is not { } reply)
            return;
        recommend_freq = reply.recommend_freq ?? recommend_freq;
        orlenExplain = [reply.explains];
        (NotationUseNum, NotationRemainNum) = (reply.man_usedtimes ?? 0, reply.man_lefttimes ?? 0);
        SetScore(reply.score);
    }

    /// <summary>No server tells of points that it has given or taken, so they are asked for with the user's other balances.</summary>
    protected override void OnCreated() => this.Listen(eEventType.UserInfoRespone, data =>
    {
        if (data is [User user] && user == UserInfoData.Inst.Self)
            ReqOrLenScore();
    });

    public async void EssenceCategoryReq()
    {
        var answer = await LegacyTCPService.Inst.Ask<EssenceCategory_Req, EssenceCategory_Resp>(
            this, MsgTypeID.MTID_CS_ESSENCE_CATEGORY_REQ, MsgTypeID.MTID_SC_ESSENCE_CATEGORY_RESP, new() { uid = Uid, type = CorvinCommon.GetClientType }).Quietly();
        if (answer.Reply is { } reply)
            DicTabCatalogBtns = [.. reply.fixedshow.Take(CategoryTabs)];
    }
}
