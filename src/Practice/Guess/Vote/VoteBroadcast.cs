using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Guess;

/// <summary>The live room that asks for the next move, five questions a field. It runs while somebody watches or has a box in it.</summary>
public sealed class VoteBroadcast(PracticeContext practice, RoomKey key, VoteStore store) : Broadcast(practice, key)
{
    public const int SecondsToVote = 22, SecondsAfterWarning = 3, SecondsForAnswer = 5, SecondsBetweenFields = 5;

    const double SecondsBetweenAttempts = 5;

    const string Title = "猜下一手";

    int fieldsBegun, number, gamesBegun;
    VoteQuestion? question, lastQuestion;
    double phaseEnd;

    public enum Phase
    {
        Idle,
        Voting,

        /// <summary>The watchers are warned, and send the taps that were waiting.</summary>
        Closing,
        Answered,
        Resting,
    }

    /// <summary>Raised inside a transaction, after the room's frames for the new phase.</summary>
    public event Action<Phase>? Entered;

    public VoteBook Book { get; } = new(practice, store);

    public Phase Now { get; private set; }

    public VoteQuestion Question => question ??= VoteQuestion.Draw(Practice, lastQuestion);

    public VoteRound Round => new((Key.server_type ?? 0, Key.server_id ?? 0, Key.room_id ?? 0, Key.create_time ?? 0), gamesBegun, fieldsBegun, number);

    public double SecondsUntilWarning => Now == Phase.Voting ? Math.Max(0, phaseEnd - Practice.Time) : 0;

    public override IEnumerable<GameCountdownNotify> Clocks => [];

    /// <summary>Without the game's id, by which the answer could be looked up.</summary>
    public override RoomSummary Summarize() => new(0, Title, Rule(), Question.Line.Moves.Count, Question.Position, Question.Played.Side, null);

    public override void CatchUp()
    {
        if (Now == Phase.Idle)
            Practice.Database.Transact(BeginField);
    }

    /// <summary>Goes on with the field that the last service was in the middle of. Its phase begins anew: who comes back can still vote.</summary>
    public void Resume()
    {
        (fieldsBegun, gamesBegun, number, var phase) = store.Progress;
        lastQuestion = store.Question(Practice);
        if (phase == Phase.Idle || lastQuestion is not { } open)
        {
            Book.GiveBack();
            return;
        }
        question = open;
        Book.Restore();
        RecordQuestion();
        if (phase is Phase.Answered or Phase.Resting)
            RecordAnswer();
        (Now, phaseEnd) = (phase, Practice.Time + (phase == Phase.Voting ? SecondsToVote : SecondsForAnswer));
        if (phase == Phase.Voting)
            Entered?.Invoke(phase);
    }

    /// <summary>Goes on to the next phase when this one's time is over.</summary>
    public void Step()
    {
        if (Now != Phase.Idle && Practice.Time >= phaseEnd)
            Advance();
    }

    void Advance()
    {
        var before = (Now, fieldsBegun, number, gamesBegun, question, lastQuestion);
        // A round that could not be settled or paid is not passed over.
        Practice.Database.IfUndone(() =>
        {
            (Now, fieldsBegun, number, gamesBegun, question, lastQuestion) = before;
            phaseEnd = Practice.Time + SecondsBetweenAttempts;
        });
        if (Now == Phase.Voting)
        {
            Record(GS_VOTE_OVER_WARN_NOTIFY, new VoteOverWarnNotify { room_key = Key, remain_time_ms = SecondsAfterWarning * 1000 });
            Enter(Phase.Closing, SecondsAfterWarning);
        }
        else if (Now == Phase.Closing)
            Answer();
        else if (Watchers.Count == 0 && !Book.HasUsers)
        {
            store.Save(fieldsBegun, gamesBegun, number, Phase.Idle, Question);
            (Now, lastQuestion, question) = (Phase.Idle, question, null);
            ForgetFramesIfUnwatched();
        }
        else if (Now == Phase.Answered && number == VoteTerms.Rounds)
            Enter(Phase.Resting, SecondsBetweenFields);
        else
        {
            (lastQuestion, question) = (question, null);
            if (Now == Phase.Resting)
                BeginField();
            else
                BeginRound();
        }
    }

    void Enter(Phase phase, double seconds)
    {
        (Now, phaseEnd) = (phase, Practice.Time + seconds);
        store.Save(fieldsBegun, gamesBegun, number, phase, Question);
        Entered?.Invoke(phase);
    }

    void BeginField()
    {
        (fieldsBegun, number) = (fieldsBegun + 1, 0);
        BeginRound();
    }

    void BeginRound()
    {
        (number, gamesBegun) = (number + 1, gamesBegun + 1);
        Book.BeginRound();
        RecordQuestion();
        Enter(Phase.Voting, SecondsToVote);
    }

    void RecordQuestion()
    {
        Record(GC_START_SET_PIECE_NOTIFY, new StartSetPieceNotify
        {
            result = 0,
            rule = Rule(),
            game_no = gamesBegun,
            server_type = Key.server_type,
            server_id = Key.server_id,
            room_id = Key.room_id,
            room_create_time = Key.create_time,
            room_key = Key,
            game_users = { Player(Question.Game.Black, StoneColor.SC_BLACK), Player(Question.Game.White, StoneColor.SC_WHITE) },
            support_cfg = new() { allow_support = false },
            play_state = (int)PlayState.PlayState_PlayChess,
            vote_cfg = Config(),
        });
        RecordMoves(Question.Line.Moves);
        var points = new VoteNotify { room_key = Key };
        points.vote_point.AddRange(Question.Choices.Select(VoteQuestion.PointOf));
        Record(GS_VOTE_POINT_NOTIFY, points);
    }

    void Answer()
    {
        RecordAnswer();
        Enter(Phase.Answered, SecondsForAnswer);
    }

    void RecordAnswer()
    {
        var game = Question.Game;
        var (black, white) = (Practice.Accounts[game.Black], Practice.Accounts[game.White]);
        RecordMoves([Question.Played]);
        Record(GS_VOTE_CHESS_NOTIFY, new VoteChessNotify
        {
            room_key = Key,
            black_name = black.Nickname,
            black_en_name = black.GlobalName,
            black_grade = game.BlackGrade,
            white_name = white.Nickname,
            white_en_name = white.GlobalName,
            white_grade = game.WhiteGrade,
            right_choice = Question.RightChoice,
            right_vote_point = VoteQuestion.PointOf(Question.Played),
        });
    }

    void RecordMoves(IEnumerable<Move> moves)
    {
        var stones = new SetSequencePieceNotify();
        stones.sequence_piece.AddRange(moves.Select(move => new proto.game.SetPiece { x = move.X, y = move.Y, color = (proto.game.StoneColor)move.Side }));
        Record(GC_SET_SEQUENCE_PIECE_NOTIFY, stones);
    }

    GameRule Rule()
    {
        var rule = Question.Game.Rule();
        rule.playing_type = (int)PlayingType.E_PlayingType_Chess_Vote;
        return rule;
    }

    VoteCfg Config()
    {
        var config = new VoteCfg
        {
            allow_vote = true,
            money_per_ticket = VoteTerms.CoinsATicket,
            vote_limit = new() { single_min_ticket = 1, single_max_ticket = VoteTerms.MostAtOnce, single_round_max_ticket = VoteTerms.MostInARound },
            current_field = fieldsBegun,
            current_round_number = number,
            field_round_count = VoteTerms.Rounds,
            game_desc = Question.Game.Title,
            question = Question.Played.Side == StoneColor.SC_BLACK ? "黑棋下一手下在哪里？" : "白棋下一手下在哪里？",
            allow_free_chat = 1,
        };
        config.vote_options.AddRange(Question.Choices.Select((_, index) => new VoteOption { choice = index + 1 }));
        return config;
    }
}
