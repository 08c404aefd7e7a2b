using proto.error;
using proto.game;
using proto.userinfo;

namespace Mochuan.Practice.Game;

/// <summary>Fly-cutter games: the choice of a multiple before the first move, and the turns of several stones.</summary>
public sealed partial class GameRoom : IKnifeAudience
{
    const double SecondsToChoose = 10, SecondsForTheThrow = 1.5, SecondsBeforeTheKnives = 3;

    static readonly int[] Multiples = [2, 4];

    readonly Dictionary<Seat, int> multiples = [];

    Knives? knives;

    /// <summary>Null when the choice is not open.</summary>
    double? secondsToChoose;

    /// <summary>Until then the players watch a knife being thrown, and a house player waits.</summary>
    double throwEnds;

    /// <summary>Null when the game is not paused.</summary>
    double? pauseLeft;

    /// <summary>The product of the players' choices.</summary>
    public int Multiple => multiples.Values.Aggregate(1, (product, each) => product * each);

    long? StakeMoney => Field.capital_money * Multiple;

    bool IsChoosing => secondsToChoose is not null;

    internal bool HasKnivesLeft => knives is { AreUsedUp: false };

    bool IsPaused => pauseLeft is not null;

    bool IsHouseHeld => IsChoosing || IsPaused || practice.World.Time < Math.Max(throwEnds, aiWaitsUntil);

    PlayState State => !IsRunning ? PlayState.PlayState_GameEnd : IsChoosing ? PlayState.PlayState_CapitalMulti : PlayState.PlayState_PlayChess;

    void IKnifeAudience.Tell<T>(GoGameMessageID id, T message) => TellBoth(id, message);

    void DealKnives()
    {
        if (!Match.IsFlyCutter)
            return;
        knives = new Knives(Match.Rule, Knives.Draw(Field.field_id, practice.Chance), this);
        multiples.Clear();
        pauseLeft = null;
        secondsToChoose = Field.field_id == FlyCutterFieldIds.Double ? SecondsToChoose : null;
    }

    void DescribeKnives(Seat seat, GameUserInfo player)
    {
        knives?.Describe(player);
        if (multiples.TryGetValue(seat, out var multiple))
            player.capital_multi_times = multiple;
    }

    List<UserFlyCutterInfo> FlyCutterInfos() => Match.IsFlyCutter ? [.. seats.Select(seat => practice.FlyCutterRecords[seat.Uid].Describe(practice))] : [];

    // The multiple

    void OpenChoice()
    {
        if (!IsChoosing)
            return;
        var start = new CapitalMultiStartNotify { room_key = Key, game_no = GameNumber, play_state = (int)State, capital_multi_left_time_s = (long)SecondsToChoose };
        start.multi_info.AddRange(Multiples);
        TellBoth(GoGameMessageID.GC_CAPITAL_MULTI_START_NOTIFY, start);
    }

    void DescribeChoice(FetchGameEnvResponse state)
    {
        if (secondsToChoose is not { } seconds)
            return;
        state.capital_multi_left_time_s = (long)Math.Ceiling(seconds);
        state.multi_info.AddRange(Multiples);
    }

    /// <summary>Clients show the reply's multiple whatever its result, so a refusal names the one that holds.</summary>
    CapitalMultiResponse Choose(Seat seat, int multiple)
    {
        var isTaken = State == PlayState.PlayState_CapitalMulti && (multiple == 1 || Multiples.Contains(multiple)) && multiples.TryAdd(seat, multiple);
        if (isTaken)
            Tell(Other(seat), GoGameMessageID.GC_CAPITAL_MULTI_NOTIFY, new CapitalMultiNotify { room_key = Key, uid = seat.Uid, multi_times = multiple });
        return new CapitalMultiResponse
        {
            result = (int)(isTaken ? ErrorCode.NEC_SUCCESS : ErrorCode.NEC_CHECK_SYC_ERROR),
            room_key = Key,
            uid = seat.Uid,
            multi_times = multiples.GetValueOrDefault(seat),
        };
    }

    /// <summary>What the players' choices have made of the stake; null in a game without a choice, and until it is made.</summary>
    public string? StakeNotice(long uid) => IsChoosing || multiples.Count == 0 ? null
        : practice.Translate(uid, "本局{0}倍，胜负最多{1}墨币", Multiple, StringHelper.FormatMoneyWithComma(StakeMoney ?? 0));

    /// <summary>A house player never raises the stake, and neither does one who lets the time run out.</summary>
    void WaitForChoices(double seconds)
    {
        foreach (var seat in seats.Where(seat => seat.House is not null))
            Choose(seat, 1);
        if ((secondsToChoose -= seconds) <= 0 || multiples.Count == seats.Length)
            EndChoice();
    }

    void EndChoice()
    {
        secondsToChoose = null;
        var end = new CapitalMultiEndNotify
        {
            room_key = Key,
            game_no = GameNumber,
            play_state = (int)State,
            multi_capital_money = StakeMoney,
            both_times_multi = Multiple,
        };
        foreach (var seat in seats)
        {
            multiples.TryAdd(seat, 1);
            end.user_multi_times.Add(new UserCapitalMultiTimes { uid = seat.Uid, multi_times = multiples[seat] });
        }
        news.Enqueue(() =>
        {
            Announce(GoGameMessageID.GC_CAPITAL_MULTI_END_NOTIFY, end);
            foreach (var seat in seats)
            {
                end.capital_multi_desc = StakeNotice(seat.Uid);
                seat.Push(GoGameMessageID.GC_CAPITAL_MULTI_END_NOTIFY, end);
            }
        });
    }

    // The knives

    /// <summary>How long the other player's board stays locked after this player's next stone.</summary>
    long? MillisecondsForTheThrow(Seat seat) => knives?.Following(seat.Side) is null ? null : (long)(SecondsForTheThrow * 1000);

    /// <summary>Keeps the turn with a player whose knife has stones left, and warns one whose knife comes next.</summary>
    void FollowKnives(Seat mover, bool isPass)
    {
        if (knives is null)
            return;
        // A move that was on its way ends the pause.
        if (IsPaused)
            EndPause();
        if (knives.Following(mover.Side) is not null)
            throwEnds = practice.World.Time + SecondsForTheThrow;
        if (knives.Moved(mover.Side, isPass))
            TellPass(Other(mover), SkipSetPieceReason.SkipSetPieceFlyCutter);
        else if (knives.Following(Match.ToMove) is { } next)
            Tell(mover, GoGameMessageID.GS_FLY_CUTTER_ADVANCE_ALERT, new FlyCutterAdvanceAlertNotify { room_key = Key, uid = mover.Uid, set_piece_num = next.Stones });
        if (knives.BeginNext)
            Pause();
    }

    void Pause()
    {
        pauseLeft = SecondsBeforeTheKnives;
        TellBoth(GoGameMessageID.GC_GAME_PAUSE_NOTIFY,
            new GamePauseNotify { check_syn = Stamp(), pause_time_s = (long)SecondsBeforeTheKnives, cur_round_uid = SeatOf(Match.ToMove).Uid, room_key = Key });
    }

    void WaitForEndOfPause(double seconds)
    {
        if ((pauseLeft -= seconds) <= 0)
            EndPause();
    }

    void EndPause()
    {
        pauseLeft = null;
        TellBoth(GoGameMessageID.GC_GAME_RESUME_NOTIFY, new GameResumeNotify { check_syn = Stamp(), cur_round_uid = SeatOf(Match.ToMove).Uid, room_key = Key });
    }

    ErrorCode CheckCounting() => HasKnivesLeft ? ErrorCode.NEC_HAS_FLY_CUTTER_NOT_TRIGGER : CheckQuestion();

    ErrorCode CheckPurses(Seat asker) =>
        !practice.Stakes.CanAfford(asker.Account, Field) ? ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH
        : !practice.Stakes.CanAfford(Other(asker).Account, Field) ? ErrorCode.NEC_OPPONENT_USER_FIELD_NEED_MONEY_NOT_ENOUGH
        : ErrorCode.NEC_SUCCESS;
}
