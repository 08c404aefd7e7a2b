namespace Mochuan.Problems;

/// <summary>A move in a problem's answers, with the moves that may follow it.</summary>
sealed record Step(Points Point, Play Play, List<Step> Next, string Comment = "")
{
    /// <summary>This move and the first of the lines after it.</summary>
    public IEnumerable<Step> MainLine => Next.Take(1).SelectMany(next => next.MainLine).Prepend(this);

    public string Sgf(bool black = true) => $";{(black ? 'B' : 'W')}[{Point.Sgf()}]{(Comment == "" ? "" : $"C[{Comment}]")}"
        + (Next is [var only] ? only.Sgf(!black) : string.Concat(Next.Select(next => $"({next.Sgf(!black)})")));
}
