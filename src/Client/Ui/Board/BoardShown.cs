namespace Mochuan.Client.Ui.Board;

/// <summary>A position as the board is to draw it.</summary>
/// <param name="StartRound">The move that is number 1.</param>
/// <param name="LastRound">One more than the number of the last move.</param>
/// <param name="NumberCount">How many of the latest moves are numbered, where not all are.</param>
/// <param name="Taken">The stones that the last move has captured.</param>
/// <param name="Capturer">To whom the captured stones fly; none when they just go.</param>
public sealed record BoardShown(
    BoardCell[,] Cells, int Lines, bool IsTry, int StartRound, int LastRound, SHOW_ROUND_TYPE Numbered, int NumberCount,
    IReadOnlyList<SetPiece> Taken, PlayerSide Capturer)
{
    public static BoardShown Of(BoardData board, bool isTry, int startRound, SHOW_ROUND_TYPE numbered, int numberCount)
    {
        board.GetData(out var size, out var cells, out _);
        List<SetPiece> taken = [];
        board.GetTakenData(taken);
        return new(cells, size, isTry, startRound, board.currRound, numbered, numberCount, taken, PlayerSide.None);
    }

    /// <summary>What the last move sounds like, by how many stones it has taken.</summary>
    public string Sound => GameResPath.CaptureSound(Taken.Count);
}
