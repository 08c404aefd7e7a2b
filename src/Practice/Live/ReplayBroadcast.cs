using Mochuan.Practice.Guess;
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Live;

/// <summary>A live room that plays a stored game by the calendar. It has no timer: moves are recorded when somebody looks.</summary>
public sealed class ReplayBroadcast : Broadcast, IKnifeAudience
{
    public const int SecondsPerMove = 6;

    const int MainSeconds = 1800, Periods = 3, PeriodSeconds = 30, OfflineSeconds = 120;

    readonly PlayedGame game;
    readonly DateTimeOffset? begins;
    readonly Lazy<Match> whole, shown;

    /// <summary>Null for a game that the engine has not seen, such as one with knives.</summary>
    readonly Lazy<Curve?> curve;

    NewGame? unseen;
    Knives? knives;

    /// <summary>The watchers have been told the end. In a capture game the match itself is over with the last move already.</summary>
    bool hasToldEnd;

    /// <param name="begins">Null for a game that is shown as finished, whose clocks nobody has kept.</param>
    public ReplayBroadcast(PracticeContext practice, RoomKey key, PlayedGame game, DateTimeOffset? begins, bool hasCommentary = false)
        : base(practice, key)
    {
        (this.game, this.begins) = (game, begins);
        whole = new(() => game.Replay());
        shown = new(Begin);
        curve = new(() => practice.Analyst.KnownCurve(game.Line()));
        Commentator = hasCommentary && curve.Value is { } known ? new Commentator(this, game, known) : null;
    }

    /// <summary>What is on in a place of the programme: a game that nobody has seen, if there is one. Its players can be supported.</summary>
    /// <param name="gameKey">For a room in which one game follows another.</param>
    public static ReplayBroadcast Of(PracticeContext practice, RoomKey key, ShownGame shown, RoomKey? gameKey = null)
    {
        var hasCommentary = shown.Board == ExhibitionGames.CommentedBoard;
        var unseen = hasCommentary ? null : practice.NewGames.Find(shown);
        return new(practice, key, unseen?.Game ?? shown.Game, shown.Begins, hasCommentary) { unseen = unseen, GameKey = gameKey ?? key };
    }

    public bool IsOver => DueMoves == game.MoveCount;

    /// <summary>Whose end has been shown once is known, even if the clock is set back. What was staked before still counts.</summary>
    public override SupportableGame? Supportable =>
        unseen is not null && SupportTerms.Allow(shown.Value)
        && AsSupportable() is var game && (!unseen.WasSeenToEnd || game.Match.Outcome is not null) ? game : null;

    public override IEnumerable<GameCountdownNotify> Clocks =>
        IsOver ? [] : [TimeOf(StoneColor.SC_BLACK, SecondsGone), TimeOf(StoneColor.SC_WHITE, SecondsGone)];

    double Pace => unseen?.Pace ?? SecondsPerMove;

    int SecondsGone => begins is { } time ? Math.Max(0, (int)(Practice.Now - time).TotalSeconds) : int.MaxValue;

    int DueMoves => (int)Math.Min(game.MoveCount, SecondsGone / Pace);

    Outcome Outcome => new((StoneColor)game.Winner, game.Points, (ENGameEndReason)game.Reason);

    public override RoomSummary Summarize()
    {
        if (IsOver)
            return new(game.Id, game.Title, Rule(), game.MoveCount, game.Position, StoneColor.SC_NONE, Outcome);
        CatchUp();
        var match = shown.Value;
        return new(game.Id, game.Title, Rule(), match.Moves.Count, match.Position(), match.ToMove, null)
        {
            BlackChances = curve.Value?.Standings.Take(match.Moves.Count + 1).Last().BlackRate,
        };
    }

    public override void CatchUp()
    {
        var match = shown.Value;
        while (match.Moves.Count < Math.Min(DueMoves, whole.Value.Moves.Count))
        {
            var (side, move) = (match.ToMove, whole.Value.Moves[match.Moves.Count]);
            Play(match, move);
            // The pass that a knife forces takes no time.
            if (knives?.Moved(side, move.flag == StoneMoveFlag.E_PASS) == true)
                Play(match, whole.Value.Moves[match.Moves.Count]);
            if (knives?.BeginNext == true)
                Record(GC_GAME_PAUSE_NOTIFY, new GamePauseNotify { pause_time_s = SecondsPerMove, room_key = Key });
        }
        if (IsOver && !hasToldEnd)
            End(match);
        Commentator?.Follow(match.Moves.Count);
    }

    /// <summary>Also of a finished game, whose stakes are still to be settled.</summary>
    public SupportableGame AsSupportable()
    {
        CatchUp();
        return new(this, shown.Value);
    }

    void IKnifeAudience.Tell<T>(GoGameMessageID id, T message) => Record(id, message);

    GameRule Rule()
    {
        var rule = game.Rule();
        (rule.jushi_time, rule.dumiao_num, rule.dumiao_time, rule.offline_timeout_time) = (MainSeconds, Periods, PeriodSeconds, OfflineSeconds);
        (rule.allow_retract, rule.allow_judge_situation, rule.allow_draw) = (false, true, false);
        return rule;
    }

    Match Begin()
    {
        var match = game.Replay(0);
        var start = new StartSetPieceNotify
        {
            result = 0,
            rule = Rule(),
            game_no = 1,
            chess_id = (ulong)game.Id,
            chess_id_str = game.Id.ToString(CultureInfo.InvariantCulture),
            server_type = Key.server_type,
            server_id = Key.server_id,
            room_id = Key.room_id,
            room_create_time = Key.create_time,
            room_key = Key,
            game_users = { Player(game.Black, StoneColor.SC_BLACK), Player(game.White, StoneColor.SC_WHITE) },
            support_cfg = unseen is null ? new() { allow_support = false } : SupportTerms.Describe(match),
            play_state = (int)PlayState.PlayState_PlayChess,
        };
        start.stone_moves.AddRange(match.Handicap);
        if (match.IsFlyCutter)
        {
            knives = new Knives(match.Rule, Knives.ThrownIn(whole.Value), this);
            start.game_users.ForEach(knives.Describe);
        }
        Record(GC_START_SET_PIECE_NOTIFY, start);
        return match;
    }

    void Play(Match match, StoneMove move)
    {
        var side = match.ToMove;
        var time = TimeOf(side, begins is null ? 0 : (int)((match.Moves.Count + 1) * Pace));
        if (move.flag == StoneMoveFlag.E_PASS)
        {
            match.Pass(side);
            Record(GC_SKIP_SET_PIECE_NOTIFY, new SkipSetPieceNotify { uid = time.uid, countdown = time });
            return;
        }
        match.Play(side, move.x ?? 0, move.y ?? 0);
        Record(GC_SET_PIECE_NOTIFY, new SetPieceNotify
        {
            x = move.x,
            y = move.y,
            color = move.color,
            uid = time.uid,
            countdown = time,
            round_num = match.Moves.Count,
        });
    }

    void End(Match match)
    {
        hasToldEnd = true;
        match.End(Outcome);
        Record(GC_SET_GAME_END_NOTIFY, new SetGameEndNotify { result = 0, winner = game.Winner, points = game.Points, reason = game.Reason });
        Record(GC_SET_GAME_RESULT_NOTIFY, new SetGameResultNotify { result = 0, winner = game.Winner, points = game.Points, reason = game.Reason });
    }

    /// <summary>The sides take turns of equal length, black first.</summary>
    GameCountdownNotify TimeOf(StoneColor side, int secondsGone)
    {
        var rounds = Math.Floor(secondsGone / (2 * Pace));
        var usedByBlack = (int)(rounds * Pace + Math.Min(secondsGone - rounds * 2 * Pace, Pace));
        var isBlack = side == StoneColor.SC_BLACK;
        return new()
        {
            uid = isBlack ? game.Black : game.White,
            remaining_jushi_time = MainSeconds - (isBlack ? usedByBlack : secondsGone - usedByBlack),
            remaining_dumiao_num = Periods,
            remaining_dumiao_time = PeriodSeconds,
            remaining_offline_time = OfflineSeconds,
        };
    }
}
