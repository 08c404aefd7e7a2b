namespace Mochuan.Client.Ui.Board;

/// <summary>The older board for playing. Its confirm button reports on the bus.</summary>
public sealed class ChessBoard : ObjectBoard
{
    public ChessBoard() : base(ObjectBoardKind.Game) => Confirmed += () => Msgs.Inst.Fire(eEventType.Function_ConfirmClick);
}
