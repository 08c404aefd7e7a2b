namespace Mochuan.Client.Features.Play;

/// <summary>A position as the board is to draw it.</summary>
/// <param name="StartRound">The move that is number 1.</param>
/// <param name="LastRound">One more than the number of the last move.</param>
/// <param name="NumberFlag">0 no move numbers, 1 all, otherwise those of the last <paramref name="NumberCount"/> moves.</param>
/// <param name="Taken">The stones that the last move has captured.</param>
/// <param name="Capturer">To whom the captured stones fly; none when they just go.</param>
public sealed record BoardShown(
    BoardCell[,] Cells, int Lines, bool IsTry, int StartRound, int LastRound, int NumberFlag, int NumberCount,
    IReadOnlyList<SetPiece> Taken, PlayerSide Capturer);
