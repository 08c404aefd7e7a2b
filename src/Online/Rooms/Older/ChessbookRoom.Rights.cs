/*
 * Decides what may be done in an opened record: placing stones, stepping and judging are granted
 * whoever asks, while taking back and skipping depend on a running try.
 */
using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Online;

public sealed partial class ChessbookRoom
{
    public override RoomType type => RoomType.RT_CHESSBOOK;
    public override SetPutType CanSetPutLocal(long playerId) => SPT_CHESSBOOK;
    public override SetPutType CanNavChessDataLocal(long playerId) => SPT_NAVIGATE;
    public override SetPutType CanRetractLocal(long playerId) => If(boardOp.isTrying, SPT_CHESSBOOK);
    public override SetPutType CanSkipRoundLocal(long playerId) => CanRetractLocal(playerId);
    public override SetPutType CanJudgeSituationLocal(long playerId) => SPT_CHESS;
}
