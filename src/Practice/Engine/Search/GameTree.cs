using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>Searches a game from one position on, guided by the net. Several threads may let it grow at once.</summary>
public sealed class GameTree
{
    const int MostCandidates = 10, LongestLine = 8;

    /// <summary>In points: the last neutral point is worth one, and the net's estimates are not exact.</summary>
    const double LeastGain = 0.6;

    /// <summary>More than neutral points can be worth.</summary>
    const double UpsetGain = 3;

    const int VisitsOfOther = 40;

    /// <summary>In usual ones.</summary>
    const int LongestSearch = 2;

    /// <summary>With a chance so near to 0 or 1, the game is decided.</summary>
    const double Decided = 0.05;

    readonly Lock gate = new();
    GameLine line;
    Position position;
    Node root;

    /// <summary>Who owns what if both sides pass now; null when it is open.</summary>
    Judgement? ending;
    bool isJudged;

    /// <summary>Points that seem to belong to nobody once all else is settled. Each is worth one where area is counted, if taking it costs nothing.</summary>
    int[] neutral = [];

    /// <summary>What the net says of the position after a pass. A neutral point that loses against that is none.</summary>
    Worth passed;

    public GameTree(GameLine line)
    {
        (this.line, position) = (line, Boards.PositionOf(line));
        root = new Node(position.ToMove);
    }

    public int Visits => root.Visits;

    /// <summary>In a decided game each point still counts, however large the lead is.</summary>
    double UsualLead => root.Visits > 0 && root.Worth.Win is < Decided or > 1 - Decided ? root.Worth.Lead : 0;

    /// <summary>Goes on from another position. What was found about it is kept if the game has led there. Nothing may be growing.</summary>
    public void MoveTo(GameLine to)
    {
        var node = root;
        if (to.Continues(line))
            foreach (var move in to.Moves.Skip(line.Moves.Count))
                node = node?.ToMove == Boards.Colour(move.Side) ? node.After(Boards.PointOf(move, to.Size)) : null;
        else
            node = null;
        (line, position, isJudged, neutral) = (to, Boards.PositionOf(to), false, []);
        // What was found did not know that a move there would repeat the game.
        root = node?.ToMove == position.ToMove && node.Result is null && position.Repetitions.Length == 0 ? node : new Node(position.ToMove);
    }

    /// <summary>Looks at further positions until the tree has about so many, or is stopped. Even then it has a move to propose.</summary>
    public void Grow(NetReader reader, int visits, CancellationToken stop = default)
    {
        var (leaf, answer, way, turning) = (new Position(line.Size), new NetAnswer(line.Size), new List<Node>(), new TurningReader(reader, line.Size));
        if (!Interlocked.Exchange(ref isJudged, true))
            ending = Judge(reader, leaf, answer);
        if (line.IsOver)
            return;
        while (root.Visits <= 1 || !stop.IsCancellationRequested)
        {
            double? komi;
            lock (gate)
            {
                if (IsEnough(visits))
                    return;
                komi = Descend(leaf, way);
                if (way[^1].Result is { } result)
                {
                    Return(way, result);
                    continue;
                }
            }
            turning.Read(leaf, answer);
            lock (gate)
                Learn(leaf, answer, way, komi);
        }
    }

    /// <summary>
    /// A search ends early when no other move can catch up with the one looked at most. It goes on while another seems better than that:
    /// there the fight is open.
    /// </summary>
    bool IsEnough(int visits)
    {
        if (root.Visits < visits / 2 || root.Visits >= LongestSearch * visits)
            return root.Visits >= visits;
        var (usualLead, moves) = (UsualLead, root.Tried(UsualLead).Select(each => each.Node).OrderByDescending(node => node.Visits).ToList());
        return moves is [var first, ..] && first.Visits - (moves.Count > 1 ? moves[1].Visits : 0) >= visits - root.Visits
            && moves.MaxBy(node => node.Worth.For(position.ToMove, usualLead)) == first;
    }

    /// <summary>What has been found about the position: how it stands if both play on well, and the moves, the best first.</summary>
    public Evaluation Evaluate()
    {
        var moves = root.Tried(UsualLead).Where(each => each.Move != position.Pass).Take(MostCandidates).ToList();
        if (ending is not null)
        {
            var free = root.Tried(UsualLead).Where(each => neutral.Contains(each.Move) && Gain(each.Node.Worth, passed) > -UpsetGain).ToList();
            // Taken by turns, an odd one is left over for the side to move.
            var oddOne = free.Count % 2 * (position.ToMove == Stones.Black ? 1 : -1);
            var count = Ending.Count(ending, line.Size, line.AreaKomi - oddOne);
            if (line.IsOver || moves.Count == 0 || Gain(moves[0].Node.Worth, count) < LeastGain)
                return new Evaluation(Boards.StandingOf(count),
                    [.. free.Select(each => new Candidate([Boards.MoveOf(each.Move, line.Size, position.ToMove)], Boards.StandingOf(count), each.Node.Visits))]);
        }
        return new Evaluation(
            Expected(moves.Count == 0 ? root.Worth : moves[0].Node.Worth),
            [.. moves.Select(each => new Candidate(Line(each.Move, each.Node), Expected(each.Node.Worth), each.Node.Visits))]);

        Standing Expected(Worth found) => Boards.StandingOf(found.WithoutHope(position.ToMove));
    }

    Judgement? Judge(NetReader reader, Position leaf, NetAnswer answer)
    {
        if (line.IsOver)
            return Territory.Judge(reader, Boards.GridOf(line.Size, point => Boards.Letter(position.Stones[point])), line.Size, isOver: true);
        leaf.CopyFrom(position);
        leaf.Play(leaf.Pass);
        reader.Read([leaf], [answer]);
        if (Ending.Judge(leaf, answer) is not { } settled || IsUpset(settled, reader))
            return null;
        passed = WorthOf(leaf, answer);
        neutral = !line.CountsArea ? [] : [.. Enumerable.Range(0, position.Pass)
            .Where(point => settled.Owners[Grid.Point(point % line.Size, point / line.Size)] == Grid.Empty && position.Allows(point))];
        return settled;
    }

    /// <summary>
    /// The net takes some fights for decided in which a move is missing. A short search shows it, in which the other side makes that move,
    /// with a komi that leaves the game to this fight.
    /// </summary>
    bool IsUpset(Judgement settled, NetReader reader)
    {
        var even = Math.Floor(Ending.Count(settled, line.Size, line.AreaKomi).Lead);
        var other = new GameTree(line with { ToMove = ChessUtil.GetOpponentStone(line.ToMove), Komi = line.Komi + even }) { isJudged = true };
        other.Grow(reader, VisitsOfOther);
        return other.root.Tried(other.UsualLead).FirstOrDefault() is { Node: { } best } && other.Gain(best.Worth, Ending.Count(settled, line.Size, other.line.AreaKomi)) > UpsetGain;
    }

    double Gain(Worth after, Worth before) => position.ToMove == Stones.Black ? after.Lead - before.Lead : before.Lead - after.Lead;

    /// <summary>The move, and what both sides are expected to play then.</summary>
    List<Move> Line(int move, Node after)
    {
        List<Move> line = [Boards.MoveOf(move, position.Size, position.ToMove)];
        for (var node = after; line.Count < LongestLine && node.Tried(UsualLead).FirstOrDefault() is (var next, { } better) && next != position.Pass; node = better)
            line.Add(Boards.MoveOf(next, position.Size, node.ToMove));
        return line;
    }

    /// <summary>
    /// Goes down to a position that the net has not seen. If a second pass has ended the game there, the leaf stands before it,
    /// and the answer is the komi with which its area is counted.
    /// </summary>
    double? Descend(Position leaf, List<Node> way)
    {
        var (komi, usualLead) = (line.AreaKomi, UsualLead);
        way.Clear();
        way.Add(root);
        leaf.CopyFrom(position);
        while (way[^1].IsExpanded)
        {
            var (move, node) = way.Count == 1 ? SetOut(usualLead) : way[^1].Descend(usualLead);
            way.Add(node);
            if (move == leaf.Pass && leaf.Latest[0] == leaf.Pass)
                return komi;
            komi += line.CountsArea || move == leaf.Pass ? 0 : leaf.ToMove == Stones.Black ? 1 : -1;
            leaf.Play(move);
        }
        return null;
    }

    /// <summary>Among neutral points the net has no favourites, but one of them may cost a fight: each is looked at.</summary>
    (int Move, Node Node) SetOut(double usualLead) =>
        Array.FindIndex(neutral, point => root.After(point) is null) is >= 0 and var unseen ? root.SetOut(neutral[unseen]) : root.Descend(usualLead);

    void Learn(Position leaf, NetAnswer answer, List<Node> way, double? komi)
    {
        var found = WorthOf(leaf, answer);
        if (komi is { } finalKomi)
            way[^1].Result = found = Ending.Judge(leaf, answer) is { } end ? Ending.Count(end, leaf.Size, finalKomi) : found;
        // Another thread may have been quicker.
        else if (!way[^1].IsExpanded)
            way[^1].Expand(leaf, answer);
        Return(way, found);
    }

    static Worth WorthOf(Position position, NetAnswer answer) =>
        position.ToMove == Stones.Black ? new Worth(answer.Win, answer.Lead) : new Worth(1 - answer.Win, -answer.Lead);

    static void Return(List<Node> way, Worth found)
    {
        foreach (var node in way)
            node.Add(found);
        foreach (var node in way.Skip(1))
            node.Return();
    }
}
