/*
 * Requests a recommended line for the tried position and hands a fitting answer to RecordTry.
 * RecOrlenWhenTry remembers the position in asked, sends the request and starts a time-out;
 * GetOrLenStoneRsp ends the wait, takes over the remaining count, and then reports a problem or
 * shows the line. The wait is nothing but the presence of the timer, and Wait raises Changed when
 * it is set or cleared.
 */
using LegacyQivwq;
using Mochuan.Client.Features.Ai;
using proto;
using GameRule = Mochuan.Rules.Model.GameRule;

namespace Mochuan.Client.Features.Records;

/// <summary>Asks the older AI server about a tried position. An answer counts, however late, while that position is shown.</summary>
public sealed class TryRecommendation(long qipuId, RecordTry trying) : Component
{
    const int MostMoves = 10, TriedPosition = 2;

    string asked = "";
    DelayedCall? timeOut;

    public event Action? Changed;

    public bool IsWaiting => timeOut is not null;

    public ReqKatagoParam Position => ReqKatagoParam.CreateOrleneParm(trying.Mode.GetChessData, Rule);

    static GameRule Rule => RoomManage.getChessbookRoom.gameInfo.rule;

    public void RecOrlenWhenTry()
    {
        if (trying.Offered is not null)
        {
            MessageBox.ShowBox(StrUtil.GetStr("【点击J查看变化图】"));
            return;
        }
        // The pieces identify the position; the reply is shown only if the board then has the same
        // ones.
        asked = Position.pieces;
        LegacyTCPService.Inst.Request(MsgTypeID.MTID_CS_MANRECOMMEN, new Man_RecommendReq
        {
            uid = UserInfoData.Inst.Self.uid,
            reqSeq = asked,
            hand = trying.curRound + 1,
            clienttype = User.clientType,
            ciphertext = CorvinCommon.Inst.PCLoginCiphertext,
            type = TriedPosition,
            qipu_id = qipuId,
            board_size = Rule.boardSize,
            komi = Rule.komi,
            handicap = Rule.handicap,
        });
        Wait(Delay(RecordCurve.SecondsToRecommend, () =>
        {
            // Ends the wait but leaves asked as it is, so that a late answer can still be matched.
            Wait(null);
            Tips.TellNoAnswer();
        }));
    }

    protected override void OnCreated() =>
        this.Listen<byte[]>(MsgTypeID.MTID_SC_MAN_RECOMMEND, body => GetOrLenStoneRsp(NetMessage.DecodeProto<Man_RecommendResp>(body)));

    void GetOrLenStoneRsp(Man_RecommendResp? reply)
    {
        Wait(null);
        if (reply?.rec_lefttimes is not null)
            OrlenData.Inst.SetRecommendCount(reply.rec_usetimes, reply.rec_lefttimes);
        // A missing reply has a null code, passes both error tests and goes to ReadLine with a
        // null result.
        if (reply?.errcode == (int)CURVESTATUS.USER_ZEROCOUNT)
            OlderAi.OfferPoints();
        else if (reply?.errcode is not (0 or null) and var code)
            MessageBox.ShowBox(StrUtil.GetStr("系统繁忙，请稍后重试.错误: {0}", code));
        else if (OlderAi.ReadLine(reply?.result, Rule.boardSize, MostMoves) is not { } line)
            Tips.Show(StrUtil.GetStr("暂无推荐数据"));
        else if (trying.isTry && Position is var shown && shown.pieces == asked && shown.Allows(line.Point))
            trying.ShowTryOrlenPiece(line);
    }

    void Wait(DelayedCall? until)
    {
        // Stopped first, or the old timer could still report a missing answer after the reply has
        // come.
        timeOut?.Stop();
        timeOut = until;
        Changed?.Invoke();
    }
}
