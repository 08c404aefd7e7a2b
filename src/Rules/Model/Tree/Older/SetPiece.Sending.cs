namespace Mochuan.Rules.Model;

/// <summary>Moves to a server.</summary>
public sealed partial class SetPiece
{
    public int toProto() => ChessUtil.GetServerSetPiece(x, y, side);
}
