using proto.challenge_mgr;
using proto.game;
using static proto.challenge_mgr.CHALLENGE_USER_STATE;

namespace Mochuan.Practice.Live;

/// <summary>Who plays next in the arena: the holder, against one of those who have registered, drawn when the countdown ends.</summary>
sealed class ChallengeArena
{
    public const int SecondsToRegister = 15;

    const int WinsToGiveUp = 2;

    static readonly FieldCfg Field = new() { field_name = ArenaBroadcast.Title, is_challenge = true };

    readonly PracticeContext practice;
    readonly ArenaBroadcast room;

    /// <summary>Each registered user has one lot, and one more for each draw that has passed them over. Who goes offline loses them.</summary>
    Dictionary<long, int> lots;

    /// <summary>Until then those who had registered with the last service are still on their way to this one.</summary>
    readonly double allAreBack;

    GameRoom? game;
    double? drawTime;

    public ChallengeArena(PracticeContext practice)
    {
        this.practice = practice;
        room = practice.Broadcasts.Arena;
        practice.Database.Define("arena lots", "CREATE TABLE arena_lots (uid INTEGER PRIMARY KEY, lots INTEGER)");
        lots = practice.Database.Query($"SELECT * FROM arena_lots", row => (row.Long("uid"), row.Int("lots"))).ToDictionary();
        allAreBack = practice.World.Time + SecondsToRegister;
        if (lots.Count > 0 || room.IsHeldByUser)
            drawTime = allAreBack;
        practice.Every(1, Step);
        practice.Games.Resumed += GoOnWith;
    }

    /// <summary>A state, a chance or the countdown has changed.</summary>
    public event Action? Changed;

    public event Action<GameRoom>? GameBegan, GameEnded;

    public IReadOnlyDictionary<long, int> Lots => lots;

    /// <summary>0 while a game runs or nobody waits for one.</summary>
    public int SecondsToNextGame => (int)Math.Max(0, Math.Ceiling(drawTime - practice.World.Time ?? 0));

    /// <summary>Everybody whom the arena concerns just now.</summary>
    public IEnumerable<long> People =>
        room.Watchers.Select(watcher => watcher.Session.Uid).Union(lots.Keys).Union(game?.Seats.Select(seat => seat.Uid) ?? []);

    public CHALLENGE_USER_STATE StateOf(long uid) =>
        game?.SeatOf(uid) is { } seat ? (seat == game.Seats[0] ? BEING_CHALLENGED : CHALLENGING)
        : uid == room.Holder.Uid ? (room.Wins >= WinsToGiveUp ? WAITING_TO_BE_CHALLENGED_QUIT : WAITING_TO_BE_CHALLENGED)
        : lots.ContainsKey(uid) ? REGISTERED
        : UNREGISTER;

    /// <summary>In hundredths of a percent.</summary>
    public int ChanceOf(long uid) => lots.TryGetValue(uid, out var own) ? own * 10_000 / lots.Values.Sum() : 0;

    public bool Register(long uid)
    {
        KeepInStep();
        if (StateOf(uid) != UNREGISTER || !IsFree(uid))
            return false;
        lots.Add(uid, 1);
        TellChange();
        return true;
    }

    public bool Withdraw(long uid)
    {
        KeepInStep();
        if (!lots.Remove(uid))
            return false;
        TellChange();
        return true;
    }

    public bool GiveUp(long uid)
    {
        if (StateOf(uid) != WAITING_TO_BE_CHALLENGED_QUIT)
            return false;
        room.ReturnRingToHouse();
        TellChange();
        return true;
    }

    /// <summary>Starts or stops the countdown as need be, and tells of the change.</summary>
    void TellChange()
    {
        var isGameWanted = game is null && (lots.Count > 0 || room.IsHeldByUser);
        drawTime = isGameWanted ? drawTime ?? practice.World.Time + SecondsToRegister : null;
        practice.Database.Transact(KeepLots);
        Changed?.Invoke();
    }

    /// <summary>Stands before each change: the draw is made again if it cannot be kept.</summary>
    void KeepInStep()
    {
        var before = (game, drawTime, new Dictionary<long, int>(lots));
        practice.Database.IfUndone(() => (game, drawTime, lots) = before);
    }

    void KeepLots()
    {
        practice.Database.Run($"DELETE FROM arena_lots");
        foreach (var (uid, count) in lots)
            practice.Database.Run($"INSERT INTO arena_lots VALUES ({uid}, {count})");
    }

    void Step()
    {
        KeepInStep();
        foreach (var uid in lots.Keys.Where(uid => !IsFree(uid) && practice.World.Time >= allAreBack).ToList())
            Withdraw(uid);
        if (game is { IsRunning: false } over && (over.IsStarted || !practice.Games.Rooms.Contains(over)))
            Finish(over);
        if (drawTime <= practice.World.Time)
            Draw();
    }

    void GoOnWith(GameRoom resumed)
    {
        if (resumed.Champion is null)
            return;
        (game, drawTime) = (resumed, null);
        room.Expect(practice.Broadcasts.Of(game)!);
    }

    bool IsFree(long uid) => practice.Gateway.Find(uid) is not null && !practice.IsBusy(uid);

    void Finish(GameRoom over)
    {
        game = null;
        // A holder who does not come, or does not move, has not defended the ring.
        var holder = over.Seats[0];
        if (!holder.IsReady || (over.Match.Outcome == Outcome.FirstMoveTooLate && over.Match.ToMove == holder.Side))
            room.ReturnRingToHouse();
        if (over.IsStarted)
            GameEnded?.Invoke(over);
        TellChange();
    }

    void Draw()
    {
        // A holder who has left the arena is not fetched back from another screen.
        if (room.IsHeldByUser && !(IsFree(room.Holder.Uid) && room.WatcherOf(room.Holder.Uid) is not null))
            room.ReturnRingToHouse();
        if (lots.Count > 0)
            Begin(new Seat(practice.Accounts[DrawLot()]));
        else if (room.IsHeldByUser)
            Begin(practice.House.Sit(room.Holder.Grade));
        TellChange();
    }

    long DrawLot()
    {
        var pot = lots.SelectMany(entry => Enumerable.Repeat(entry.Key, entry.Value)).ToList();
        var drawn = pot[practice.Chance.Next(pot.Count)];
        lots.Remove(drawn);
        foreach (var uid in lots.Keys.ToList())
            lots[uid]++;
        return drawn;
    }

    /// <summary>The challenger takes black.</summary>
    void Begin(Seat challenger)
    {
        var holder = room.Holder.IsHouse ? practice.House.Sit(room.Holder) : new Seat(room.Holder);
        var rule = new GameRule
        {
            boardsize = BoardSize.BS_11,
            additional_rule = (int)ENAdditionalRuleType.EN_ADDI_FLY_CUTTER,
            playing_type = (int)PlayingType.E_PlayingType_Fly_Cutter_Challenge,
            chess_rule = (int)ChessRule.CHINA,
            komi = Match.AreaKomi,
            jushi_time = 300,
            dumiao_time = 20,
            dumiao_num = 3,
            offline_timeout_time = 60,
            first_stone_timeout_s = 60,
            allow_judge_situation = true,
            force_calculate_hand_limit = Fields.ForcedCountFrom(BoardSize.BS_11),
            continuous_win_can_giveup = WinsToGiveUp,
            black_uid = challenger.Uid,
            white_uid = holder.Uid,
        };
        game = practice.Games.Open(new Match(rule), Field, holder, challenger);
        game.Champion = (holder.Uid, room.Wins);
        room.Expect(practice.Broadcasts.Of(game)!);
        practice.Rooms.CallIn(game);
        GameBegan?.Invoke(game);
    }
}
