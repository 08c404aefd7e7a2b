namespace Mochuan.Problems;

/// <summary>A move in a problem's answers, with the moves that may follow it.</summary>
sealed record Step(Move Move, List<Step> Next, string Comment = "")
{
    /// <summary>This move and the first of the lines after it.</summary>
    public IEnumerable<Move> MainLine => Next.Take(1).SelectMany(next => next.MainLine).Prepend(Move);

    public string Sgf(bool black = true) => $";{(black ? 'B' : 'W')}[{Move.Point.Sgf()}]{(Comment == "" ? "" : $"C[{Comment}]")}"
        + (Next is [var only] ? only.Sgf(!black) : string.Concat(Next.Select(next => $"({next.Sgf(!black)})")));
}
