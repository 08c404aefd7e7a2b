namespace Mochuan.Practice.Engine.Net;

/// <summary>Reads whether a chain with one or two liberties can be caught by one check after the other.</summary>
sealed class Ladders
{
    /// <summary>A ladder across the whole board is shorter. What lasts longer counts as an escape.</summary>
    const int Deepest = 90, MostMoves = 250;

    readonly Stones[] boards;
    int moves;

    public Ladders(int size)
    {
        boards = new Stones[Deepest + 2];
        for (var i = 0; i < boards.Length; i++)
            boards[i] = new Stones(size);
    }

    /// <summary>For a chain with one liberty, whose owner moves.</summary>
    public bool Escapes(Stones stones, int point)
    {
        moves = 0;
        boards[0].CopyFrom(stones);
        return Escapes(0, point);
    }

    /// <summary>For a chain with two liberties, when the other side moves: the liberty that catches it, or <see cref="Position.None"/>.</summary>
    public int Catch(Stones stones, int point)
    {
        moves = 0;
        boards[0].CopyFrom(stones);
        return Catch(0, point);
    }

    bool Escapes(int depth, int point)
    {
        if (depth >= Deepest || moves > MostMoves)
            return true;
        var (board, next) = (boards[depth], boards[depth + 1]);
        var owner = board[point];
        board.Look(point);
        var way = board.Liberties[0];
        next.CopyFrom(board);
        foreach (var stone in board.Chain)
            foreach (var attacker in board.Around(stone))
                if (next[attacker] == Stones.Other(owner) && next.Look(attacker, enough: 2) == 1)
                {
                    if (next.Liberties[0] != way && IsSafeAfter(next.Liberties[0]))
                        return true;
                    next.CopyFrom(board);
                }
        return next.CanLive(way, owner) && IsSafeAfter(way);

        bool IsSafeAfter(int move)
        {
            moves++;
            next.Play(move, owner, out _);
            var liberties = next.Look(point, enough: 3);
            return liberties > 2 || (liberties == 2 && Catch(depth + 1, point) == Position.None);
        }
    }

    int Catch(int depth, int point)
    {
        if (depth >= Deepest || moves > MostMoves)
            return Position.None;
        var (board, next) = (boards[depth], boards[depth + 1]);
        var attacker = Stones.Other(board[point]);
        board.Look(point);
        var (first, second) = (board.Liberties[0], board.Liberties[1]);
        return Catches(first) ? first : Catches(second) ? second : Position.None;

        bool Catches(int move)
        {
            moves++;
            next.CopyFrom(board);
            if (!next.CanLive(move, attacker))
                return false;
            next.Play(move, attacker, out _);
            return !Escapes(depth + 1, point);
        }
    }
}
