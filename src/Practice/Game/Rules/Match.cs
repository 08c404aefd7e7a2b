using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>One game as its rules and clocks see it. Knows neither players nor network.</summary>
public sealed class Match
{
    /// <summary>What black pays for the first move where area is counted, in hundredths of a stone.</summary>
    public const int AreaKomi = 375;

    readonly BoardData board = new();
    readonly List<StoneMove> moves = [];
    readonly GameClock[] clocks;
    readonly IReadOnlyList<(int X, int Y, StoneColor Side)> opening;

    /// <param name="opening">Stones that stand there already, besides those of the rule's handicap.</param>
    public Match(GameRule rule, IReadOnlyList<(int X, int Y, StoneColor Side)>? opening = null)
    {
        Rule = rule;
        this.opening = opening ?? [];
        clocks = [new GameClock(rule), new GameClock(rule)];
        SetUp();
        Handicap = [.. Stones().Where(stone => !IsCaptureGame).Select(stone => Entry(StoneMoveFlag.E_HANDICAP, stone.X, stone.Y, stone.Side))];
    }

    /// <summary>A recorded game before its first move.</summary>
    /// <param name="rule">It places handicap stones itself.</param>
    internal Match(GameRule rule, SgfProperties record) : this(rule, rule.handicap > 1
        ? [] : [.. record.SetUpStones.Where(stone => !stone.IsPass).Select(stone => (stone.X, stone.Y, stone.Side))])
    {
    }

    public GameRule Rule { get; }

    public int Size => Rule.boardsize ?? BoardSize.BS_19;

    public bool IsCaptureGame => Rule.chess_rule == (int)ChessRule.CHIZI;

    public bool IsFlyCutter => Rule.additional_rule == (int)ENAdditionalRuleType.EN_ADDI_FLY_CUTTER;

    public bool IsRanked => Rule.playing_type == (int)PlayingType.E_PlayingType_Dan;

    public bool CountsArea => Rule.chess_rule == (int)ChessRule.CHINA;

    /// <summary>Stones that stood there before the first move.</summary>
    public IReadOnlyList<StoneMove> Handicap { get; }

    /// <summary>Moves and passes, in order.</summary>
    public IReadOnlyList<StoneMove> Moves => moves;

    public StoneColor ToMove => board.currStone;

    /// <summary>Rises with every change that both players are told of; a request with an older one is out of date.</summary>
    public int Stamp { get; internal set; }

    public Outcome? Outcome { get; private set; }

    public bool EndsWithPass => moves is [.., { flag: StoneMoveFlag.E_PASS }];

    public bool EndsWithTwoPasses => moves is [.., { flag: StoneMoveFlag.E_PASS }, { flag: StoneMoveFlag.E_PASS }];

    public GameClock Clock(StoneColor side) => clocks[side == StoneColor.SC_BLACK ? 0 : 1];

    public int Captures(StoneColor side) => side == StoneColor.SC_BLACK ? board.blackTaken : board.whiteTaken;

    public bool CanPlay(int x, int y) => board.CanMoveAt(x, y);

    /// <summary>Clients name these goals by themselves, whatever the rule says.</summary>
    public static int CapturesThatWin(int boardSize) => boardSize == BoardSize.BS_9 ? 3 : 5;

    /// <summary>False, and nothing changed, when the rules forbid it.</summary>
    public bool Play(StoneColor side, int x, int y)
    {
        if (Outcome is not null || side != ToMove || board.PutStone(x, y, out _) != PutStoneResult.PUTSTONE_SUCCESS)
            return false;
        Add(Entry(StoneMoveFlag.E_NOMAL_MOVE, x, y, side));
        if (IsCaptureGame && Captures(side) >= CapturesThatWin(Size))
            // One change, like every move: after a gap clients fetch the whole game, and lose sight of what they have won.
            Outcome = Outcome.Special(side, SpecialResult.SR_CHIZI, ENGameEndReason.EER_CHIZI_FORCE);
        return true;
    }

    public bool Pass(StoneColor side)
    {
        if (Outcome is not null || side != ToMove)
            return false;
        Add(Entry(StoneMoveFlag.E_PASS, 0, 0, side));
        return true;
    }

    void Add(StoneMove move)
    {
        moves.Add(move);
        Clock(ToMove).Moved();
        board.currStone = ChessUtil.GetOpponentStone(ToMove);
        Stamp++;
    }

    /// <summary>How many moves must go so that this player's last one goes; 0 when there is none.</summary>
    public int StepsToTakeBack(StoneColor side)
    {
        if (side != ToMove)
            return moves.Count > 0 && !EndsWithPass ? 1 : 0;
        return moves.Count > 1 ? 2 : 0;
    }

    /// <summary>A copy in which this side moves next: the other has passed if it was its turn.</summary>
    internal Match WithTurnOf(StoneColor side)
    {
        var copy = new Match(Rule, opening);
        copy.moves.AddRange(moves);
        copy.SetUpMoves();
        if (side != ToMove)
            copy.Pass(ToMove);
        return copy;
    }

    public void TakeBack(int steps)
    {
        moves.RemoveRange(moves.Count - steps, steps);
        SetUpMoves();
        Clock(StoneColor.SC_BLACK).Moved();
        Clock(StoneColor.SC_WHITE).Moved();
        Stamp++;
    }

    /// <summary>Lets the time of the side to move pass; true when a period was used up.</summary>
    public bool Run(double seconds)
    {
        if (Outcome is not null)
            return false;
        var hasUsedPeriod = Clock(ToMove).Run(seconds);
        if (IsFirstMoveLate)
            End(Outcome.FirstMoveTooLate);
        else if (Clock(ToMove).IsOver)
            End(Outcome.Special(ChessUtil.GetOpponentStone(ToMove), SpecialResult.SR_TIMEOUT, ENGameEndReason.EER_OPP_OVERTIME));
        return hasUsedPeriod;
    }

    /// <summary>Each side's first move may have a limit, which is taken from its main time. A move taken back has been made in time.</summary>
    bool IsFirstMoveLate => Stamp < 2 && Rule.jushi_time - Clock(ToMove).MainSeconds >= Rule.first_stone_timeout_s;

    /// <summary>A game begins with its first stone, and a ranked one when both sides have moved. Fly-cutter games have a rule of their own.</summary>
    bool HasBegun => IsFlyCutter || (moves.Exists(move => move.flag == StoneMoveFlag.E_NOMAL_MOVE) && (moves.Count > 1 || !IsRanked));

    public void End(Outcome outcome)
    {
        Outcome = outcome.Counts && !HasBegun ? Outcome.TooFewMoves : outcome;
        Stamp++;
    }

    /// <summary>Who wins, and by how much, when every point has gone to its owner.</summary>
    public Outcome Count(Judgement judgement, ENGameEndReason reason)
    {
        var komi = (Rule.komi ?? 0) / 100.0;
        var handicap = Rule.handicap ?? 0;
        var lead = CountsArea
            ? judgement.BlackArea - Size * Size / 2.0 - komi - (handicap > 1 ? handicap / 2.0 : 0)
            : judgement.BlackPoints + judgement.WhiteDead + board.blackTaken - judgement.WhitePoints - judgement.BlackDead - board.whiteTaken - komi;
        var winner = lead > 0 ? StoneColor.SC_BLACK : lead < 0 ? StoneColor.SC_WHITE : StoneColor.SC_NONE;
        return new Outcome(winner, (int)Math.Round(Math.Abs(lead) * 100), reason);
    }

    /// <summary>The stones on a grid of 19 by 19, row by row from the top, whatever the size of the board.</summary>
    public string Position()
    {
        var text = new StringBuilder().Append('0', BoardSize.BS_CELLS_MAX);
        foreach (var (x, y, side) in Stones())
            text[Grid.Point(x, y)] = (char)('0' + (int)side);
        return text.ToString();
    }

    public string Sgf(string black, string white)
    {
        var text = new StringBuilder("(;GM[1]FF[4]CA[UTF-8]");
        text.Append($"SZ[{Size}]KM[{(Rule.komi ?? 0) / 100.0:0.##}]HA[{Rule.handicap ?? 0}]PB[{Escape(black)}]PW[{Escape(white)}]");
        foreach (var stone in Handicap)
            text.Append($"A{Letter(stone)}[{Point(stone)}]");
        foreach (var move in moves)
            text.Append($";{Letter(move)}[{Point(move)}]");
        return text.Append(')').ToString();

        static string Escape(string name) => name.Replace("\\", "\\\\").Replace("]", "\\]");

        static char Letter(StoneMove move) => move.color == proto.game.StoneColor.BLACK ? 'B' : 'W';

        static string Point(StoneMove move) =>
            move.flag == StoneMoveFlag.E_PASS ? "" : CSGF.Point(move.x!.Value, move.y!.Value);
    }

    void SetUp()
    {
        var stones = new vector<SetPiece>();
        foreach (var (x, y, side) in opening)
            stones.push_back(new SetPiece(x, y, side));
        board.Init(Size, Rule.handicap ?? 0, stones, Rule.komi ?? 0, (ChessRule)(Rule.chess_rule ?? 1));
    }

    void SetUpMoves()
    {
        SetUp();
        foreach (var move in moves)
        {
            if (move.flag == StoneMoveFlag.E_NOMAL_MOVE)
                board.PutStone(move.x ?? 0, move.y ?? 0, out _);
            board.currStone = ChessUtil.GetOpponentStone(board.currStone);
        }
    }

    public IEnumerable<(int X, int Y, StoneColor Side)> Stones()
    {
        board.GetData(out var size, out var cells, out _);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                if (cells[y, x].stone is StoneColor.SC_BLACK or StoneColor.SC_WHITE)
                    yield return (x, y, cells[y, x].stone);
    }

    static StoneMove Entry(StoneMoveFlag flag, int x, int y, StoneColor side) =>
        new() { flag = flag, x = x, y = y, color = (proto.game.StoneColor)(int)side };
}
