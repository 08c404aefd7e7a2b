namespace Mochuan.Client.Features.Records;

/// <summary>Reads the daggers of a fly-cutter game off its moves: each lets a side play twice in a row.</summary>
public sealed partial class Daggers(SetPieceBranch moves)
{
    public const int Owned = 3;

    /// <summary>How far a run is followed ahead.</summary>
    const int LookAhead = 3;

    /// <summary>How many each side has used up to a move, counting one that is thrown right after it.</summary>
    public (int Black, int White) GetZodereNum(int round)
    {
        var (black, white) = (0, 0);
        for (var before = 0; before <= round; before++)
        {
            var color = ColorOf(before + 1);
            if (color == StoneColor.SC_NONE || color != ColorOf(before + 2))
                continue;
            (black, white) = color == StoneColor.SC_BLACK ? (black + 1, white) : (black, white + 1);
            before++;
        }
        return (black, white);
    }

    /// <summary>The opponent's run that begins right after a move, or else the run that the move is part of.</summary>
    public ConsecutiveInfo GetConsecutiveInfo(int round)
    {
        var color = ColorOf(round);
        if (color == StoneColor.SC_NONE)
            return default;
        var other = ChessUtil.GetOpponentStone(color);
        if (Following(round, other) is >= 2 and var answer)
            return new(answer, round, Position: 0, other);
        var position = Enumerable.Range(0, round).TakeWhile(back => ColorOf(round - back) == color).Count();
        var length = position + Following(round, color);
        return length < 2 ? default : new(length, round + 1 - position, position, color);
    }

    StoneColor ColorOf(int round) => moves.GetSetPiece(round - 1)?.side ?? StoneColor.SC_NONE;

    int Following(int round, StoneColor color) => Enumerable.Range(round + 1, LookAhead).TakeWhile(next => ColorOf(next) == color).Count();

    /// <summary>Moves of one colour in a row; of length 0 where there are none.</summary>
    /// <param name="Position">Which of them is the move viewed; 0 when they all follow it.</param>
    public readonly record struct ConsecutiveInfo(int TotalLength, int Start, int Position, StoneColor Color);
}
