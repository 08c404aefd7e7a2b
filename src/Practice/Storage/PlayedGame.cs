using proto.game;

namespace Mochuan.Practice.Storage;

/// <summary>A finished game: its players, rule, result and moves.</summary>
public sealed record PlayedGame
{
    /// <summary>Clients know it as the chess id.</summary>
    public long Id { get; init; }
    public string Title { get; init; } = "";
    public long Black { get; init; }
    public long White { get; init; }

    /// <summary>The grades that the players had when they played.</summary>
    public int BlackGrade { get; init; }
    public int WhiteGrade { get; init; }

    public int BoardSize { get; init; }
    public ChessRule ChessRule { get; init; }
    public int AdditionalRule { get; init; }
    public int Handicap { get; init; }

    /// <summary>In hundredths: of a stone where area is counted, else of a point.</summary>
    public int Komi { get; init; }
    public int PlayingType { get; init; }

    /// <summary>1 black, 2 white, 0 nobody.</summary>
    public int Winner { get; init; }

    /// <summary>The margin in hundredths, or a negative <see cref="SpecialResult"/>.</summary>
    public int Points { get; init; }
    public int Reason { get; init; }
    public int MoveCount { get; init; }
    public DateTimeOffset Started { get; init; }
    public DateTimeOffset Ended { get; init; }

    /// <summary>The stones at the end, on a grid of 19 by 19.</summary>
    public string Position { get; init; } = "";

    /// <summary>Set-up stones, moves and passes.</summary>
    public string Sgf { get; init; } = "";

    /// <summary>Entered by hand: its players are names in the record, not accounts.</summary>
    public bool IsUploaded => Black == 0 && White == 0;

    public bool IsFlyCutter => AdditionalRule == (int)AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    public bool CountsArea => ChessRule == ChessRule.CHINA;

    public long WinnerUid => Winner switch
    {
        1 => Black,
        2 => White,
        _ => 0,
    };

    public GameRule Rule() => new()
    {
        boardsize = BoardSize,
        chess_rule = (int)ChessRule,
        additional_rule = AdditionalRule,
        handicap = Handicap,
        komi = Komi,
        playing_type = PlayingType,
        black_uid = Black,
        white_uid = White,
    };

    /// <summary>The game after so many of its moves.</summary>
    public Match Replay(int moves = int.MaxValue)
    {
        var record = new SgfProperties(Sgf);
        var match = new Match(Rule(), record);
        foreach (var move in record.Moves.Take(moves))
            if (move.IsPass)
                match.Pass(match.ToMove);
            else
                match.Play(match.ToMove, move.X, move.Y);
        return match;
    }

    /// <summary>The game as the engine judges it, with its moves as clients count them.</summary>
    public GameLine Line()
    {
        var match = Replay();
        return GameLine.Of(match).WithoutPasses() with { IsOver = match.EndsWithTwoPasses || (Points > 0 && !IsUploaded) };
    }
}
