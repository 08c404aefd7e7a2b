/*
 * Answers what a given player may do in a broadcast game, and starts one for two seated players.
 * Entering, taking back and skipping moves rest on one test; variations belong to the operator.
 * Members marked new hide those of the base class, so a call through a variable of the base type
 * gets the base's answer instead.
 */
using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Online;

/// <summary>What viewers, the commentator and the operator may do.</summary>
public sealed partial class LiveRoom
{
    public OperateArray operatearray { get; } = new();
    public new RoomType type => RoomType.RT_LIVE;
    public new bool isPlaying => !gameInfo.isGameEnd;

    /// <summary>
    /// Preparation and end come straight from the game's status; for any other status isInGame
    /// decides between progressing and unknown.
    /// </summary>
    public new RoomStatus Status => gameInfo.status switch
    {
        GameStatus.GS_PREPARE => RoomStatus.RS_PREPARE,
        GameStatus.GS_END => RoomStatus.RS_END,
        _ => gameInfo.isInGame ? RoomStatus.RS_PROGRESSING : RoomStatus.RS_UNKNOWN,
    };

    /// <summary>
    /// Taking back and skipping ask here too, so a change to this condition moves all three rights.
    /// </summary>
    public new SetPutType CanSetPutLocal(long playerId) => If(MayEnterMoves(playerId), SPT_BOARDCAST);

    public new SetPutType CanRetractLocal(long playerId) => CanSetPutLocal(playerId);
    public new SetPutType CanSkipRoundLocal(long playerId) => CanSetPutLocal(playerId);
    public new SetPutType CanNavChessDataLocal(long playerId) => If(gameInfo.isViewer(playerId) || gameInfo.isOperator(playerId), SPT_NAVIGATE);
    public new SetPutType CanJudgeSituationLocal(long playerId) => SPT_CHESS;
    public new SetPutType CanResearchLocal(long playerId) => If(gameInfo.isViewer(playerId), SPT_BOARDCAST);

    /// <summary>A pass may follow a move, but not another pass.</summary>
    public bool CanSkipRoundLive => chessData.setPiece.GetLastPiece() is { } last && last.side != chessData.currStone;

    /// <summary>
    /// Adds one condition to the right to add a variation: no request may be pending. Adding or
    /// deleting a variation does not look at that.
    /// </summary>
    public SetPutType CanAddCommentLocal(long playerId) => If(!isSendingRequest, CanAddRefBranch(playerId));
    public SetPutType CanAddRefBranch(long playerId) => If(gameInfo.isOperator(playerId), SPT_BOARDCAST);
    public SetPutType CanDelRefBranch(long playerId) => CanAddRefBranch(playerId);

    /// <summary>The commentator's stone is the broadcast's move: it needs no confirmation by the server.</summary>
    public new PutStoneResult PutStoneLocal(int x, int y) => chessData.PutStone(x, y);

    /// <summary>A game without clocks between the two at the older lobby's table.</summary>
    public void InitRoom()
    {
        GameRule rule = new() { gameType = GameType.GT_LIVE, komi = GameRuleDefine.KoreanRule.defaultKomi, allowJudgeSituation = true };
        BeginGame(0, new() { blackPlayer = Seated(0), whitePlayer = Seated(1), rule = rule });

        // View seat 0 becomes black and 1 white. Only id and nickname are filled in; the rest of
        // PlayerInfo keeps its defaults.
        static PlayerInfo Seated(int viewSeat)
        {
            var player = PlayerDataMgr.Inst.GetPlayerByViewSeatEx(viewSeat);
            return new() { id = player.playerPcUid, nickname = player.nickName };
        }
    }
}
