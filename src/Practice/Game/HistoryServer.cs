using user_info_panel_svr;

namespace Mochuan.Practice.Game;

/// <summary>What two players have achieved lately, and against each other.</summary>
public sealed class HistoryServer(AccountStore accounts) : IFeatureServer
{
    const int RecentGames = 20, GamesListed = 30;
    const int HomeCountry = 86;

    public int ServerType => 20043;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        if (messageId != (int)CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD || NetMessage.DecodeProto<GetHistoryGameRecordRequest>(body.Span) is not { } asked)
            return;
        var (black, white) = (asked.black_id ?? 0, asked.white_id ?? 0);
        var mutual = accounts.Games.Where(game => game.IsOf(black) && game.IsOf(white)).ToList();
        var answer = new GetHistoryGameRecordResponse
        {
            result = 0,
            trans = asked.trans,
            black_info = Record(black, mutual),
            white_info = Record(white, mutual),
        };
        answer.match_info.AddRange(Enumerable.Reverse(mutual).Where(game => game.WinnerUid != 0).Take(GamesListed).Select(Describe));
        from.Send(ServerType, messageId, answer);
    }

    HistoryGameRecord Record(long uid, List<PlayedGame> mutual)
    {
        var recent = accounts.Games.Reverse().Where(game => game.IsOf(uid)).Take(RecentGames).ToList();
        return new HistoryGameRecord
        {
            uid = uid,
            total_win = accounts.ByUid(uid)?.Won,
            total_lost = accounts.ByUid(uid)?.Lost,
            recent_win = recent.Count(game => game.WinnerUid == uid),
            recent_lost = recent.Count(game => game.WinnerUid != uid && game.WinnerUid != 0),
            mutual_win = mutual.Count(game => game.WinnerUid == uid),
        };
    }

    HistoryMatchInfo Describe(PlayedGame game)
    {
        var winner = accounts.ByUid(game.WinnerUid);
        return new HistoryMatchInfo
        {
            date_time = new DateTimeOffset(game.Ended).ToUnixTimeSeconds(),
            winner_nickname = winner?.Nickname,
            winner_username = winner?.GlobalName,
            winner_grade = winner?.Grade,
            winner_country = HomeCountry,
            result_type = game.Winner,
            result_value = game.Points,
            total_round = game.MoveCount,
            chessbook_id = game.Id,
            chinese_rule = game.CountsArea ? 1 : 0,
        };
    }
}
