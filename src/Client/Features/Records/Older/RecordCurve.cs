/*
 * Buys and keeps the win rate curve of one record and the recommendations for its moves. OnCreated
 * registers the listeners first and then sends requests; replies arrive later through Hear in
 * ApplyCallback and RecCallback, which ignore those about another record. The state of a
 * recommendation lives in handState and passes from asked, perhaps through queued, to a line or to
 * removal. The keys count the moves already on the board, while the server numbers the move
 * recommended, so the two differ by one. Changed tells the owner to draw again after a change of
 * state.
 */
using LegacyQivwq;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.ChessBook;
using proto;
using static LegacyQivwq.MsgTypeID;
using static proto.CURVESTATUS;

namespace Mochuan.Client.Features.Records;

/// <summary>The curve of a record and the recommendations for its moves, from the older AI server.</summary>
/// <remarks>That server answers twice when it needs time, so its replies are listened to, not awaited.</remarks>
public sealed class RecordCurve(long qipuId) : Component
{
    public const int SecondsToRecommend = 10;

    /// <summary>
    /// Counted anew from each wait, so a reply that the curve is still being fetched grants another
    /// nine seconds.
    /// </summary>
    const int SecondsToFetch = 9;

    /// <summary>By the number of moves before the one recommended.</summary>
    readonly Dictionary<int, HandState> handState = [];

    /// <summary>Runs while the curve is on its way.</summary>
    DelayedCall? timeOut;

    public event Action? Changed;

    /// <summary>Null until the curve has come.</summary>
    public OrlenCurves? Curves { get; private set; }

    /// <summary>The curve has been paid for.</summary>
    public bool isEixtCurve { get; private set; }

    /// <summary>
    /// Derived from the timer alone, so timeOut must go back to null whenever a wait ends, or
    /// ClickApply would stay blocked.
    /// </summary>
    public bool bIsShenQin => timeOut is not null;

    /// <summary>There is a curve of the lead too.</summary>
    public bool IsScore2 => Curves?.GetCureLineKomiBySide(StoneColor.SC_BLACK).Count > 1;

    static OrlenData Data => OrlenData.Inst;

    static ChessData Record => RoomManage.getChessbookRoom.GetChessData();

    /// <summary>
    /// The order matters: an uploaded record counts as such even if the user played in it, and a
    /// Uid of 0 is sorted out before it could match a player whose uid is 0 too.
    /// </summary>
    static int GetChessBelongType => PCChessBookManager.Inst.clicktype == ClickType.myrecordchess ? (int)REPLAY_QIPU_TYPE.QIPU_TYPE_UPLOAD
        : Uid == 0 ? -1
        : AppData.Inst.pcChessbookPlayerInfo is var players && (Uid == players.blackUid || Uid == players.whiteUid) ? (int)REPLAY_QIPU_TYPE.QIPU_TYPE_SELF
        : (int)REPLAY_QIPU_TYPE.QIPU_TYPE_OTHERS;

    /// <summary>
    /// Null means not asked. A state with neither line nor queue flag means asked and unanswered.
    /// </summary>
    public HandState? StateAfter(int move) => handState.GetValueOrDefault(move);

    public int GetQueenPos(int move) => Data.GetQueenPos(qipuId, move);

    /// <summary>Asks for the user's points, and for what was bought before.</summary>
    public void Refresh()
    {
        Data.ReqOrLenScore();
        InitCurve();
    }

    public void ClickApply()
    {
        if (bIsShenQin)
            return;
        LegacyTCPService.Inst.Request(MTID_CS_WINRATE, new CurveReq
        {
            uid = Uid,
            qipu_id = qipuId,
            clienttype = CorvinCommon.GetClientType,
            ciphertext = CorvinCommon.Inst.PCLoginCiphertext,
            qipu_type = GetChessBelongType,
        });
        WaitForCurve();
    }

    /// <summary>Buys the recommendation after a move; the empty board has none.</summary>
    public void ClickRec(int move)
    {
        if (move == 0)
            return;
        // After 30 moves the recommendation is for move 31, so hand 31 is sent while the state is
        // kept under 30.
        GetOrlenTuijian(move + 1);
        Set(move, new HandState());
        Delay(SecondsToRecommend, () =>
        {
            // The delay is not cancelled by a reply, so it gives up only if the move is still
            // unanswered; a line, a place in the queue or a removed state ends it silently.
            if (StateAfter(move) is not { Line: null, IsQueued: false })
                return;
            Set(move, null);
            Tips.TellNoAnswer();
        });
    }

    /// <summary>
    /// A missing errcode counts as 0, which is success. The wait ends before the code is looked at,
    /// so the fetching case can start a fresh one.
    /// </summary>
    public void ApplyCallback(CurveResp? reply)
    {
        if (reply is null || !KatagoCommand.IsAbout(qipuId, reply.qipu_id))
            return;
        StopWaiting();
        switch ((CURVESTATUS)(reply.errcode ?? 0))
        {
            case 0:
                ChangeRate(reply);
                break;
            case USER_ZEROCOUNT:
                OlderAi.OfferPoints();
                break;
            case Curve_FETCHING:
                OrlenFupanView.TellBeingFetched();
                WaitForCurve();
                break;
            case var code:
                OrlenFupanView.TellCurveError((int)code);
                break;
        }
    }

    public void RecCallback(RecommendResp? reply)
    {
        if (reply is null || !KatagoCommand.IsAbout(qipuId, reply.qipu_id))
            return;
        var (shown, code) = (Record.setPiece.GetLastViewRound(), (CURVESTATUS)(reply.errcode ?? 0));
        // The subtraction binds before the ??, so hand 31 gives 30, and a reply without a hand
        // falls back to the move on the board.
        var move = reply.hand - 1 ?? shown;
        if (reply.rec_lefttimes is not null)
            Data.SetRecommendCount(reply.rec_usetimes, reply.rec_lefttimes);
        if (code == REC_FETCHING)
        {
            Set(move, new HandState(IsQueued: true));
            AskPlaceInQueue(move);
            return;
        }

        // Read before Set overwrites the state. Lines that InitCurve requests have no state
        // beforehand, so wasAsked is false for them and they arrive without error messages or
        // sound.
        var (wasAsked, line) = (StateAfter(move) is not null, code == 0 ? OlderAi.ReadLine(reply.result, Record.board.size) : null);
        Set(move, line is null ? null : new HandState(line));
        if (code == USER_ZEROCOUNT)
            OlderAi.OfferPoints();
        else if (wasAsked && code != 0)
            OrlenFupanView.TellCurveError((int)code);
        else if (wasAsked && line is null)
            Tips.Show(StrUtil.GetStr("暂无推荐数据"));
        else if (wasAsked && move == shown && XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
    }

    protected override void OnCreated()
    {
        Hear<CurveResp>(MTID_SC_WINRATE, ApplyCallback);
        Hear<RecommendResp>(MTID_SC_RECOMMEND, RecCallback);
        Hear<OrlenScoreExchangeTimesNotify>(MTID_SC_ORLEN_SCORE_EXCHANGE_TIMES_NOTIFY, OnExchange);
        LegacyTCPService.Inst.Request(MTID_CS_CURVETIMESREQ, new CurveTimesReq { uid = Uid });
        Refresh();
    }

    static void OnExchange(OrlenScoreExchangeTimesNotify? notice)
    {
        if (notice is null)
            return;
        MessageBox.ShowBox(StrUtil.GetStr("已扣除{0}分，增加了20次澄弈推荐次数", OrlenFupanView.ExchangePrice));
        Data.SetRecommendCount(notice.used_times, notice.inc_times);
        Data.SetScore(notice.cur_score);
    }

    /// <summary>
    /// The decoded body is passed on even when it is null, so each callback has to check for that
    /// itself.
    /// </summary>
    void Hear<T>(MsgTypeID id, Action<T?> take) where T : class, ProtoBuf.IExtensible =>
        this.Listen<byte[]>(id, body => take(NetMessage.DecodeProto<T>(body)));

    /// <summary>Recommendations that were bought before come again for nothing.</summary>
    async void InitCurve()
    {
        var answer = await LegacyTCPService.Inst.Ask<OrlenSummaryReq, OrlenSummaryResp>(
            this, MTID_CS_QUERYORLENSUMMARY, MTID_SC_QUERYORLENSUMMARY, new() { uid = Uid, qipu_id = qipuId }).Quietly();
        // A null reply fails this pattern too. Passing it marks the curve as paid for but leaves
        // Curves null, since the figures come only with a reply to ClickApply.
        if (answer.Reply is not { existCurve: 1 } summary || !KatagoCommand.IsAbout(qipuId, summary.qipu_id))
            return;
        isEixtCurve = true;
        foreach (var hand in summary.hand)
            GetOrlenTuijian(hand, User.clientType);
        Changed?.Invoke();
    }

    void GetOrlenTuijian(int hand, int? clientType = null) => LegacyTCPService.Inst.Request(
        MTID_CS_RECOMMEND,
        new RecommendReq { uid = Uid, qipu_id = qipuId, hand = hand, clienttype = clientType, ciphertext = CorvinCommon.Inst.PCLoginCiphertext });

    void ChangeRate(CurveResp reply)
    {
        // The rates are matched to moves by position, so a list of another length is refused whole
        // and the earlier curve stays.
        if (reply.winrate.Count != Record.setPiece.mainBranch.size)
        {
            Log.Error("winrates.Count != branch.size()");
            Tips.Show(StrUtil.GetStr("获取数据失败"));
            return;
        }
        // These rates are in percent, the newer ones fractions.
        var model = new OrLenWinrateModelWrapper();
        // A rate of 62.5 becomes 0.625. Leads are passed on only when there are at least two of
        // them, otherwise as an empty list.
        model.SetOrlenCurve(reply.winrate.ConvertAll(percent => percent / 100), reply.score_ary.Count > 1 ? reply.score_ary : [], Record);
        Curves = model._roomModel;
        Data.SetRecommendCount(reply.rec_usetimes, reply.rec_lefttimes);
        Data.ReqOrLenScore();
        // Tested before the flag is set below, so the announcement is skipped for a curve that was
        // already paid for.
        if (!isEixtCurve)
            MessageBox.ShowBox(StrUtil.GetStr("澄弈胜率曲线申请成功。现在可申请澄弈推荐招法，每局最多可申请{0}次", Data.RecTotalNum));
        isEixtCurve = true;
        Changed?.Invoke();
    }

    /// <summary>
    /// Both callers come here with timeOut null, ClickApply by its guard and ApplyCallback by
    /// StopWaiting, so no running timer is overwritten.
    /// </summary>
    void WaitForCurve()
    {
        timeOut = Delay(SecondsToFetch, () =>
        {
            StopWaiting();
            MessageBox.ShowBox(StrUtil.GetStr("请求澄弈超时"));
        });
        Changed?.Invoke();
    }

    void StopWaiting()
    {
        timeOut?.Stop();
        timeOut = null;
        Changed?.Invoke();
    }

    /// <summary>
    /// Repeats itself by a new delay after each answer and ends once the move is no longer queued.
    /// A recommend_freq of 0 is raised to 1, which keeps the requests apart.
    /// </summary>
    async void AskPlaceInQueue(int move)
    {
        if (StateAfter(move) is not { IsQueued: true })
            return;
        await Data.SetWaiteNum(qipuId, move + 1).For(this);
        Changed?.Invoke();
        Delay(Math.Max(Data.recommend_freq, 1), () => AskPlaceInQueue(move));
    }

    void Set(int move, HandState? state)
    {
        if (state is null)
            handState.Remove(move);
        else
            handState[move] = state;
        Changed?.Invoke();
    }
}
