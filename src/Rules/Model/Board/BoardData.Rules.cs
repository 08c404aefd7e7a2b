namespace Mochuan.Rules.Model;

public sealed partial class BoardData
{
    static readonly (int x, int y)[] Directions = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    // Reused buffers for the capture search, so that a placement does not allocate.
    // Points count from the top left, 19 to a row.
    readonly int[] walkOf = new int[BoardSize.BS_CELLS_MAX];
    readonly int[] found = new int[BoardSize.BS_CELLS_MAX];
    int walk;

    readonly List<SetPiece> takenCells = [];

    /// <summary>The point of a stone that has just taken exactly one, which may not be taken back at once; -1 none.</summary>
    int ko;

    /// <summary>Adds the stones that the last placement removed, row by row.</summary>
    public void GetTakenData(List<SetPiece> takencells) => takencells.AddRange(takenCells);

    /// <summary>
    /// Plays the colour to move: groups without liberties go, and neither a single stone may be taken back at once nor
    /// a group be left without liberties. A refused stone is reported as taken off again.
    /// </summary>
    public PutStoneResult PutStone(int x, int y, out int taken)
    {
        takenCells.Clear();
        taken = 0;
        if (!IsOnBoard(x, y) || !IsPlayer(currStone))
            return PutStoneResult.PUTSTONE_INVALID;
        var cell = cells[y, x];
        if (cell.stone != StoneColor.SC_NONE)
            return PutStoneResult.PUTSTONE_OCCUPIED;

        cell.stone = currStone;
        var captured = FindCaptures(x, y);
        if (IsForbidden(x, y, captured))
        {
            TakeStone(x, y);
            return PutStoneResult.PUTSTONE_INVALID;
        }

        cell.round = currRound++;
        TakeFound(captured);
        if (currStone == StoneColor.SC_BLACK)
            blackTaken += captured;
        else
            whiteTaken += captured;
        ko = captured == 1 ? Point(x, y) : -1;
        ResetReferencePoints();
        taken = captured;
        return PutStoneResult.PUTSTONE_SUCCESS;
    }

    /// <summary>Whether the colour to move may play there. Nothing changes.</summary>
    public bool CanMoveAt(int x, int y)
    {
        if (!IsOnBoard(x, y) || !IsPlayer(currStone) || cells[y, x].stone != StoneColor.SC_NONE)
            return false;
        cells[y, x].stone = currStone;
        var forbidden = IsForbidden(x, y, FindCaptures(x, y));
        cells[y, x].stone = StoneColor.SC_NONE;
        return !forbidden;
    }

    static int Point(int x, int y) => y * BoardSize.BS_MAX + x;

    static bool IsPlayer(StoneColor color) => color is StoneColor.SC_BLACK or StoneColor.SC_WHITE;

    bool IsForbidden(int x, int y, int captured) => captured switch
    {
        0 => !HasLiberty(x, y, 0, out _),
        1 => found[0] == ko,
        _ => false,
    };

    void TakeFound(int stones)
    {
        found.AsSpan(0, stones).Sort();
        for (var i = 0; i < stones; i++)
            TakeStone(found[i] % BoardSize.BS_MAX, found[i] / BoardSize.BS_MAX);
    }

    void TakeStone(int x, int y)
    {
        var cell = cells[y, x];
        takenCells.Add(new(x, y, cell.stone));
        cell.stone = StoneColor.SC_NONE;
        cell.round = 0;
    }

    /// <summary>Puts the opponent's stones that a stone at (x, y) leaves without liberties into <see cref="found"/>.</summary>
    int FindCaptures(int x, int y)
    {
        int firstWalk = walk + 1, captured = 0;
        foreach (var (stepX, stepY) in Directions)
        {
            int nextX = x + stepX, nextY = y + stepY;
            // A group that touches the stone on two sides is looked at once.
            if (IsOnBoard(nextX, nextY)
                && cells[nextY, nextX].stone == ChessUtil.GetOpponentStone(currStone)
                && walkOf[Point(nextX, nextY)] < firstWalk
                && !HasLiberty(nextX, nextY, captured, out var stones))
                captured += stones;
        }
        return captured;
    }

    /// <summary>Walks the group at (x, y), collecting it from <paramref name="first"/> on, until a liberty is found.</summary>
    bool HasLiberty(int x, int y, int first, out int stones)
    {
        var side = cells[y, x].stone;
        stones = 1;
        found[first] = Point(x, y);
        walkOf[found[first]] = ++walk;
        for (var i = 0; i < stones; i++)
        {
            var (row, column) = Math.DivRem(found[first + i], BoardSize.BS_MAX);
            foreach (var (stepX, stepY) in Directions)
            {
                int nextX = column + stepX, nextY = row + stepY;
                if (!IsOnBoard(nextX, nextY))
                    continue;
                var stone = cells[nextY, nextX].stone;
                if (stone == StoneColor.SC_NONE)
                    return true;
                var next = Point(nextX, nextY);
                if (stone != side || walkOf[next] == walk)
                    continue;
                walkOf[next] = walk;
                found[first + stones++] = next;
            }
        }
        return false;
    }
}
