using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>A room of the game server: two players, the game between them, and what they ask of each other.</summary>
public sealed partial class GameRoom
{
    const double SecondsToGetReady = 10, SecondsAfterTheGame = 600;

    readonly PracticeContext practice;
    readonly Seat[] seats;
    readonly Judge judge;

    /// <summary>The time in its first key, by which watchers know it.</summary>
    readonly long opened;

    /// <summary>What a request changes is told to the players after the request's own answer.</summary>
    readonly Queue<Action> news = [];

    Question? question;
    double idleSeconds;

    /// <param name="match">Its rule names the player of each colour.</param>
    public GameRoom(PracticeContext practice, RoomKey key, Match match, FieldCfg field, Seat one, Seat other)
    {
        this.practice = practice;
        (Key, opened) = (key, key.create_time!.Value);
        Match = match;
        Field = field;
        judge = practice.Judge;
        seats = [one, other];
        TakeSeats();
    }

    /// <summary>Its time is also the id of the game.</summary>
    public RoomKey Key { get; private set; }

    public Match Match { get; private set; }

    public IReadOnlyList<Seat> Seats => seats;

    public FieldCfg Field { get; }

    public InviteType InviteType { get; set; } = InviteType.IT_AUTO;

    /// <summary>In the arena: who holds the ring, and after how many wins in a row.</summary>
    public (long Uid, int Wins)? Champion { get; set; }

    /// <summary>False when the winner has had all the prizes that the field gives a day.</summary>
    public bool HasPrizeLeft { get; set; } = true;

    /// <summary>The position is being judged; nobody may move meanwhile.</summary>
    public bool IsJudging => beingJudged == Match;

    public bool IsStarted { get; private set; }

    /// <summary>Its players are called in, and none of them has gone elsewhere.</summary>
    public bool IsAboutToBegin => !IsStarted && !Array.Exists(seats, seat => seat.IsAway);

    public bool IsRunning => IsStarted && Match.Outcome is null;

    /// <summary>All its players are away.</summary>
    public bool IsWaiting => IsRunning && Array.TrueForAll(seats, seat => seat.Session is null);

    /// <summary>Nobody came to play, or the game is long over.</summary>
    public bool IsDeserted => !IsRunning && idleSeconds > (IsStarted ? SecondsAfterTheGame : SecondsToGetReady);

    /// <summary>Counts the games of this room, from 1.</summary>
    public int GameNumber { get; private set; } = 1;

    /// <summary>The game is over: its result is to be entered in the players' accounts.</summary>
    public event Action<GameRoom>? Ended;

    /// <summary>Something that both players know, as it was sent to them.</summary>
    public event Action<GoGameMessageID, byte[]>? Announced;

    public Seat SeatOf(StoneColor side) => seats[0].Side == side ? seats[0] : seats[1];

    public Seat? SeatOf(long uid) => Array.Find(seats, seat => seat.Uid == uid);

    Seat Other(Seat seat) => seats[0] == seat ? seats[1] : seats[0];

    void TakeSeats()
    {
        foreach (var seat in seats)
            seat.Begin(Match.Rule);
        DealKnives();
    }

    public void Receive(Seat from, GoGameMessageID id, ReadOnlySpan<byte> body)
    {
        // No reply may carry a stamp whose notices have not been sent yet.
        TellNews();
        switch (id)
        {
            case GoGameMessageID.GC_READY_REQUEST:
                GetReady(from);
                Reply(new GameSvrRoomMsgResponse { result = 0 });
                break;
            case GoGameMessageID.GC_HEART_BEAT_REQUEST:
                Reply(Beat(Read<HeartBeatRequest>(body)));
                break;
            case GoGameMessageID.GC_FETCH_GAME_COUNTDOWN_REQUEST:
                Reply(new FetchGameCountdownResponse { result = 0, countdowns = { TimeOf(seats[0]), TimeOf(seats[1]) } });
                break;
            case GoGameMessageID.GC_FETCH_GAME_ENV_REQUEST:
                Reply(Describe());
                AskAgain(from);
                break;
            case GoGameMessageID.GC_RECONNECT_GAME_REQUEST:
                Reply(new ReconnectGameResponse { result = 0, game_env = Describe() });
                AskAgain(from);
                break;

            case GoGameMessageID.GC_CAPITAL_MULTI_REQUEST:
                Reply(Choose(from, Read<CapitalMultiRequest>(body).multi_times ?? 0));
                break;
            case GoGameMessageID.GC_SET_PIECE_REQUEST:
                Reply(new SetPieceResponse { result = (int)Play(from, Read<SetPieceRequest>(body)) });
                break;
            case GoGameMessageID.GC_SKIP_SET_PIECE_REQUEST:
                Reply(new SkipSetPieceResponse { result = (int)Pass(from, Read<SkipSetPieceRequest>(body).check_syn) });
                break;
            case GoGameMessageID.GC_GIVE_UP_REQUEST:
                Reply(new GiveUpResponse { result = (int)(IsPaused ? ErrorCode.NEC_GAME_IS_IN_PAUSE : Resign(from)) });
                break;

            case GoGameMessageID.GC_UNDO_SET_PIECE_REQ_REQUEST:
                Reply(new UndoSetPieceResponse { result = (int)AskToTakeBack(from), timeout = Question.Seconds });
                break;
            case GoGameMessageID.GC_UNDO_SET_PIECE_ANSWER_REQUEST:
                var takeBack = Read<UndoSetPieceAnswerRequest>(body);
                Reply(new UndoSetPieceAnswerResponse { result = (int)Answer(from, QuestionKind.TakeBack, takeBack.accept == true) });
                break;
            case GoGameMessageID.GC_DRAW_REQUEST:
                Reply(new DrawResponse { result = (int)OfferDraw(from) });
                break;
            case GoGameMessageID.GC_DRAW_ANSWER_REQUEST:
                Reply(new DrawAnswerResponse { result = (int)Answer(from, QuestionKind.Draw, Read<DrawAnswerRequest>(body).accept == true) });
                break;
            case GoGameMessageID.GC_CALCULATE_REQUEST:
                Reply(new CalculateResponse { result = (int)AskToCount(from), timeout = Question.Seconds });
                break;
            case GoGameMessageID.GC_CALCULATE_ANSWER_REQUEST:
                var counting = Read<CalculateAnswerRequest>(body);
                var stage = counting.type == CalculateProcessType.CPT_RESULT ? QuestionKind.CountedResult : QuestionKind.Count;
                Reply(new CalculateAnswerResponse { result = (int)Answer(from, stage, counting.accept == true) });
                break;
            case GoGameMessageID.GC_FORCE_CALCULATE_REQUEST:
                ForceCount(from).Forget();
                break;
            case GoGameMessageID.GC_AI_JUDGE_REQUEST:
                AskJudge(from).Forget();
                break;
            case GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST:
                Estimate(from, Read<JudgmentFormsRequest>(body)).Forget();
                break;

            case GoGameMessageID.GC_AI_GO_ON:
                HoldAi(0);
                Reply(new AiGoOnResponse { result = 0 });
                break;
            case GoGameMessageID.GC_UNDO_ONE_OR_TWO:
                Reply(TakeFaultBack(from));
                break;
            case GoGameMessageID.GC_ADMIT_WIN_REQUEST:
                Reply(ClaimWin(from));
                break;
            case GoGameMessageID.GC_ADMIT_WIN_ANSWER_REQUEST:
                Reply(new AdmitWinAnswerResponse { result = (int)Answer(from, QuestionKind.Claim, Read<AdmitWinAnswerRequest>(body).accept == true) });
                break;

            case GoGameMessageID.GC_LAY_MINE_REQUEST:
                // No game of this service has mines.
                Reply(new LayMineResponse { result = (int)ErrorCode.NEC_CHECK_SYC_ERROR });
                break;

            case GoGameMessageID.GC_CONTINUE_GAME_REQUEST:
                Reply(new ContinueGameResponse { result = (int)OfferAnotherGame(from) });
                break;
            case GoGameMessageID.GC_CONTINUE_GAME_ANSWER_REQUEST:
                Reply(new ContinueGameAnswerResponse { result = (int)AnswerAnotherGame(from, Read<ContinueGameAnswerRequest>(body).accept == true) });
                break;
            case GoGameMessageID.GC_CONTINUE_GAME_CANCEL:
                Reply(new ContinueGameCancelResponse { result = (int)WithdrawAnotherGame(from) });
                break;

            default:
                World.Fault($"The practice service does not know the request {GameServer.Type}:{id:D}");
                break;
        }
        TellNews();

        void Reply<T>(T reply) where T : class, IExtensible => from.Push(id, reply);
    }

    static T Read<T>(ReadOnlySpan<byte> body) where T : class, IExtensible, new() => NetMessage.DecodeProto<T>(body) ?? new T();

    void Tell<T>(Seat seat, GoGameMessageID id, T message) where T : class, IExtensible => news.Enqueue(() => seat.Push(id, message));

    void TellBoth<T>(GoGameMessageID id, T message) where T : class, IExtensible
    {
        Tell(seats[0], id, message);
        Tell(seats[1], id, message);
        news.Enqueue(() => Announce(id, message));
    }

    void TellOther<T>(Seat seat, GoGameMessageID id, T message) where T : class, IExtensible
    {
        Other(seat).Push(id, message);
        Announce(id, message);
    }

    void Announce<T>(GoGameMessageID id, T message) where T : class, IExtensible => Announced?.Invoke(id, NetMessage.EncodeProto(message));

    /// <summary>What the players are told is stored by then.</summary>
    void TellNews()
    {
        if (news.Count > 0 || !isKept)
            Keep();
        while (news.TryDequeue(out var tell))
            tell();
    }

    void GetReady(Seat seat)
    {
        seat.IsReady = true;
        if (IsAboutToBegin && Array.TrueForAll(seats, each => each.IsReady))
        {
            IsStarted = true;
            TellStart();
        }
    }
}
