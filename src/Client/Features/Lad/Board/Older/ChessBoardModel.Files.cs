namespace Mochuan.Client.Features.Lad;

/// <summary>Problems from files and to text.</summary>
public sealed partial class ChessBoardModel
{
    public bool LoadSgfFile(string path) => CSGF.ReadFile(path) is { } text && LoadSgfInfo(text);

    /// <summary>Plays the main line, as of a game record.</summary>
    public void ShowChessBook()
    {
        foreach (var move in Room.GetChessData().setPiece.mainBranch)
            Room.EditPutStone(move.x, move.y, move.side);
    }

    /// <summary>The problem with the moves played as its only answer.</summary>
    public string ToSgf() => Room.ToAnswerSGF();

    /// <summary>An empty board.</summary>
    public bool LoadSgfInfo(int size) => LoadSgfInfo($"(;SZ[{size}])");

    public void Reset() => LoadSgfInfo(_sgfInfo);
}
