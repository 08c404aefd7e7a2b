using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>What a finished game leaves behind: its record, the players' results, coins and grades.</summary>
public static class Results
{
    const int CoinsForWinning = 100;
    const int LowestGrade = 0;

    public static void Enter(GameRoom room, AccountStore accounts)
    {
        var match = room.Match;
        var outcome = match.Outcome!;
        if (!outcome.Counts)
            return;
        var (black, white) = (room.SeatOf(StoneColor.SC_BLACK), room.SeatOf(StoneColor.SC_WHITE));
        var started = DateTimeOffset.FromUnixTimeMilliseconds(room.Key.create_time!.Value).UtcDateTime;
        accounts.Add(new PlayedGame
        {
            Id = room.Key.create_time.Value,
            Title = room.Field.field_name,
            Black = black.Uid,
            White = white.Uid,
            BoardSize = match.Size,
            CountsArea = match.CountsArea,
            Winner = (int)outcome.Winner,
            Points = outcome.Points,
            Reason = (int)outcome.Reason,
            PlayingType = match.Rule.playing_type ?? 0,
            MoveCount = match.Moves.Count,
            Started = started,
            Ended = DateTime.UtcNow,
            Position = match.Position(),
            Sgf = match.Sgf(black.Account.Nickname, white.Account.Nickname),
        });

        foreach (var seat in room.Seats)
        {
            var account = seat.Account;
            if (outcome.Winner == StoneColor.SC_NONE)
            {
                account.Drawn++;
                continue;
            }
            var hasWon = outcome.Winner == seat.Side;
            if (hasWon)
                account.Won++;
            else
                account.Lost++;
            if (hasWon && !account.IsHouse)
                account.Coins += CoinsForWinning;
            if (match.IsRanked && !account.IsHouse)
                Rank(account, hasWon);
        }
    }

    /// <summary>Enough wins or losses among the latest ranked games change the grade; counting then starts afresh.</summary>
    static void Rank(Account account, bool hasWon)
    {
        var rule = UIHelper.GetGradeConditon(account.Grade);
        var recent = account.Recent + (hasWon ? '1' : '0');
        if (recent.Length > rule.basic)
            recent = recent[^rule.basic..];
        var (won, lost) = (UIHelper.GetRecentWin(recent), UIHelper.GetRecentLost(recent));
        var isEarly = recent.Length < rule.basic;
        var change = isEarly && Reaches(won, rule.up1) ? 2
            : Reaches(won, rule.up2) ? 1
            : isEarly && Reaches(lost, rule.down1) ? -2
            : Reaches(lost, rule.down2) ? -1 : 0;
        account.Recent = change == 0 ? recent : "";
        account.Grade = Math.Max(LowestGrade, account.Grade + change);

        static bool Reaches(int games, int needed) => needed > 0 && games >= needed;
    }
}
