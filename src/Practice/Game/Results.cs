using Mochuan.Practice.Tasks;

namespace Mochuan.Practice.Game;

/// <summary>What a finished game leaves behind: its record, the players' results, coins and grades.</summary>
static class Results
{
    const int CoinsForWinning = 100;

    /// <summary>Two friends cannot play coins or grades to each other all day.</summary>
    const int WinsThatCountADay = 1;

    /// <summary>Null for a game that does not count.</summary>
    public static PlayedGame? Enter(GameRoom room, PracticeContext practice)
    {
        foreach (var seat in room.Seats.Where(seat => room.Match.Moves.All(move => (int?)move.color != (int)seat.Side)))
            practice.Coach.GiveBackPass(seat.Uid, room.Id, room.IsAgainstAi);
        if (!room.Match.Outcome!.Counts)
            return null;
        var game = Record(room, practice.Now);
        practice.PlayedGames.Add(game);
        if (room.Match.IsFlyCutter)
        {
            if (room.IsSeriesOver)
                practice.Stakes.Settle(room, game);
            practice.FlyCutterRecords.Enter(game, room.Seats.Select(seat => seat.Account), room.Match.IsRanked);
            return game;
        }
        foreach (var account in room.Seats.Select(seat => seat.Account))
        {
            var hasWon = game.WinnerUid == account.Uid;
            var counts = hasWon || !room.Match.Outcome.SparesLoser;
            if (counts)
                Count(account, game);
            var isEarned = hasWon && !account.IsHouse && IsEarned(game, practice);
            if (isEarned)
                practice.Wallet.Give(account.Uid, Asset.Coins, CoinsForWinning, "对局获胜");
            if (room.Match.IsRanked && game.WinnerUid != 0 && !account.IsHouse && (hasWon ? isEarned : counts))
                (account.Grade, account.Recent) = UIHelper.AfterRankedGame(account.Grade, account.Recent, hasWon);
            practice.Accounts.Save(account);
        }
        return game;
    }

    /// <summary>Against the house every real game counts. Who loses to a friend on purpose pays for it with his own grade.</summary>
    static bool IsEarned(PlayedGame game, PracticeContext practice)
    {
        var loser = practice.Accounts[game.WinnerUid == game.Black ? game.White : game.Black];
        return game.MoveCount >= Deeds.LeastMoves
            && (loser.IsHouse || practice.Counters.TryUse(game.WinnerUid, FormattableString.Invariant($"wins.paid {loser.Uid}"), WinsThatCountADay));
    }

    public static void Count(Account account, PlayedGame game)
    {
        if (game.WinnerUid == 0)
            account.Drawn++;
        else if (game.WinnerUid == account.Uid)
            account.Won++;
        else
            account.Lost++;
    }

    static PlayedGame Record(GameRoom room, DateTimeOffset now)
    {
        var (match, outcome, id) = (room.Match, room.Match.Outcome!, room.Key.create_time!.Value);
        var (black, white) = (room.SeatOf(StoneColor.SC_BLACK).Account, room.SeatOf(StoneColor.SC_WHITE).Account);
        return new PlayedGame
        {
            Id = id,
            Title = room.Field.field_name,
            Black = black.Uid,
            White = white.Uid,
            BlackGrade = black.Grade,
            WhiteGrade = white.Grade,
            BoardSize = match.Size,
            ChessRule = (ChessRule)(match.Rule.chess_rule ?? 0),
            AdditionalRule = match.Rule.additional_rule ?? 0,
            Handicap = match.Rule.handicap ?? 0,
            Komi = match.Rule.komi ?? 0,
            PlayingType = match.Rule.playing_type ?? 0,
            Winner = (int)outcome.Winner,
            Points = outcome.Points,
            Reason = (int)outcome.Reason,
            MoveCount = match.Moves.Count,
            Started = DateTimeOffset.FromUnixTimeMilliseconds(id).ToLocalTime(),
            Ended = now,
            Position = match.Position(),
            Sgf = match.Sgf(black.Nickname, white.Nickname),
        };
    }
}
