namespace Mochuan.Practice.Engine;

/// <summary>A beginner of our own: takes what can be taken, saves what can be saved, and stays out of its own eyes.</summary>
public sealed class SimplePlayer(Random chance) : IGoPlayer
{
    public Task<Choice> Choose(Match match, CancellationToken cancel = default) => Choose(match, isCareless: false);

    /// <param name="isCareless">It overlooks what could be taken or saved.</param>
    public async Task<Choice> Choose(Match match, bool isCareless)
    {
        // It cannot tell when a game is over, but believes an opponent who has passed on a divided board.
        if (match.EndsWithPass && !match.IsCaptureGame && await IsSettled(match.Position(), match.Size))
            return Choice.Pass;

        var board = new Sketch(match.Position(), match.Size);
        var own = match.ToMove == StoneColor.SC_BLACK ? Sketch.Black : Sketch.White;
        var (best, bestWorth) = (Choice.Pass, 0.0);
        foreach (var point in board.Points)
        {
            var (y, x) = Math.DivRem(point, BoardSize.BS_MAX);
            if (!match.CanPlay(x, y) || Urgency(board, point, own) is not { } urgency)
                continue;
            var fromEdge = Math.Min(Math.Min(x, y), match.Size - 1 - Math.Max(x, y));
            var worth = (isCareless ? 0 : urgency) + fromEdge switch { 0 => 0, 1 => 1, 2 or 3 => 3, _ => 2 } + chance.NextDouble();
            if (worth > bestWorth)
                (best, bestWorth) = (new Choice(x, y), worth);
        }
        return best;
    }

    /// <summary>What a stone here attacks and saves; nothing where it would fill an eye or be taken at once.</summary>
    static int? Urgency(Sketch board, int point, char own)
    {
        if (board.IsEye(point, own))
            return null;
        var chains = board.Neighbours(point).Where(next => board[next] != Sketch.Empty)
            .Select(next => (IsOwn: board[next] == own, Liberties: board.Liberties(next))).ToList();
        board[point] = own;
        var isSafe = board.Liberties(point) > 1;
        board[point] = Sketch.Empty;
        if (!isSafe && !chains.Contains((false, 1)))
            return null;
        return chains.Sum(chain => chain switch
        {
            (false, 1) => 20,
            (true, 1) when isSafe => 15,
            (false, 2) => 5,
            (false, _) => 1,
            _ => 0,
        });
    }

    static Task<bool> IsSettled(string position, int boardSize) => Task.Run(() => SimpleJudge.Judge(position, boardSize).IsSettled);
}
