using static Mochuan.Client.Model.SetPutType;

namespace Mochuan.Client.Model;

/// <summary>A stored record opened for viewing. Moves may be tried from any position; the record itself stays as it was.</summary>
public sealed class ChessbookRoom : LocalRoom
{
    /// <summary>No server has a room for it.</summary>
    public override int no => -1;
    public override RoomType type => RoomType.RT_CHESSBOOK;

    public override SetPutType CanSetPutLocal(long playerId) => SPT_CHESSBOOK;
    public override SetPutType CanNavChessDataLocal(long playerId) => SPT_NAVIGATE;
    public override SetPutType CanRetractLocal(long playerId) => If(boardOp.isTrying, SPT_CHESSBOOK);
    public override SetPutType CanSkipRoundLocal(long playerId) => CanRetractLocal(playerId);
    public override SetPutType CanJudgeSituationLocal(long playerId) => SPT_CHESS;
}
