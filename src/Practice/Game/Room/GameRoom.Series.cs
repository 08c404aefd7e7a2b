using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>A series: on some fields the games follow each other in this room until somebody has won enough of them.</summary>
public sealed partial class GameRoom
{
    const double SecondsBetweenGames = 12;

    double? secondsToNextGame;

    /// <summary>The id of the game that follows in the series; 0 when none does.</summary>
    long nextId;

    public bool IsSeries => Field.win_money_game_num > 1;

    /// <summary>One game of a series is over, and the next is about to begin.</summary>
    public bool IsBetweenGames => secondsToNextGame is not null;

    /// <summary>No other game follows the one that has just ended. One that does not count breaks a series off.</summary>
    internal bool IsSeriesOver => !IsSeries || !Match.Outcome!.Counts || Array.Exists(seats, seat => seat.GamesWon >= Field.win_money_game_num);

    MultiGameMatchInfo DescribeSeries()
    {
        var series = new MultiGameMatchInfo { win_match_game_num = IsSeries ? Field.win_money_game_num : 1 };
        if (IsSeries)
            series.players.AddRange(seats.Select(seat => new MultiGameMatchPlayer { uid = seat.Uid, win_game_num = seat.GamesWon }));
        return series;
    }

    WinMoneyFieldResult? DescribeScore()
    {
        if (!IsSeries)
            return null;
        var score = new WinMoneyFieldResult
        {
            is_win_money_field = true,
            win_money_game_num = Field.win_money_game_num,
            game_num = GameNumber,
            is_win_money_round_end = IsSeriesOver,
        };
        score.game_users.AddRange(seats.Select(seat => new WinMoneyGameUser { uid = seat.Uid, win_game_num = seat.GamesWon }));
        return score;
    }

    /// <summary>The game that follows, as it will begin. Should the service end before that, the next one begins it.</summary>
    internal RunningGame NextOfSeries()
    {
        nextId = practice.PlayedGames.NewId();
        var rule = NetMessage.DecodeProto<GameRule>(NetMessage.EncodeProto(Match.Rule))!;
        ChangeColours(rule);
        var match = new Match(rule);
        return new RunningGame
        {
            Id = nextId,
            RoomId = Key.room_id!.Value,
            Opened = opened,
            Number = GameNumber + 1,
            Rule = rule,
            Field = Field,
            InviteType = InviteType,
            Sgf = match.Sgf("", ""),
            Seats = Array.ConvertAll(seats, seat => new RunningSeat(
                seat.Uid, match.Clock(seat.Side).Left, Seat.TakeBacks, Seat.DrawOffers, Multiple: 0, Seat.Counts, Seat.Judges, seat.GamesWon)),
        };
    }

    /// <summary>Between two games the players hear the score, and how the AI saw the last position.</summary>
    async Task GoOn(SetGameResultNotify result)
    {
        secondsToNextGame = SecondsBetweenGames;
        var work = practice.Analyst.Judge(GameLine.Of(Match).WithoutPasses());
        if (Match.Outcome!.Winner is not StoneColor.SC_NONE and var winner && await practice.IsInTime(work) && await work is { } final)
        {
            // The words of clients are for a winner who was ahead.
            result.display_ai_result = final.Standing.Lead(winner) > 0 ? true : null;
            result.ai_win_rate = (int)Math.Round(final.Standing.Rate(winner) * 10_000);
            result.ai_win_point = (int)Math.Round(final.Standing.Lead(winner) * 100);
        }
        TellResult(result);
        news.Enqueue(() => Announce(GoGameMessageID.GC_MATCH_OVER_REST_NOTIFY, new MatchOverRestNotify
        {
            room_key = Key,
            next_game_number = GameNumber + 1,
            total_game_number = 2 * Field.win_money_game_num - 1,
            next_game_start_time_s = practice.Now.AddSeconds(secondsToNextGame ?? 0).ToUnixTimeSeconds(),
        }));
        TellNews();
    }

    void WaitForNextGame(double seconds)
    {
        if ((secondsToNextGame -= seconds) > 0)
            return;
        secondsToNextGame = null;
        BeginAnother();
    }
}
