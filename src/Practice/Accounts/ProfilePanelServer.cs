using user_info_panel_svr;

namespace Mochuan.Practice.Accounts;

/// <summary>What a player keeps from others, and what two players have achieved lately and against each other.</summary>
public sealed class ProfilePanelServer(AccountStore accounts) : IFeatureServer
{
    const int RecentGames = 20, GamesListed = 30;

    public int ServerType => Servers.SVR_TYPE_USER_INFO_PANEL_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((CLINET_MSG_ID)messageId)
        {
            case CLINET_MSG_ID.MTID_GET_PRIVACY_CONFIG when accounts.ByUid(from.Uid) is { } account:
                from.Send(ServerType, messageId, new GetPrivacyConfigResponse
                {
                    result = 0,
                    hide_ranking = account.HidesRank,
                    hide_enterroom_notice = account.HidesEntrance,
                    hide_qi_feng_info = account.HidesStyle,
                });
                break;
            case CLINET_MSG_ID.MTID_SET_PRIVACY_CONFIG when accounts.ByUid(from.Uid) is { } account
                && NetMessage.DecodeProto<SetPrivacyConfigRequest>(body.Span) is { } change:
                account.HidesRank = change.hide_ranking ?? account.HidesRank;
                account.HidesEntrance = change.hide_enterroom_notice ?? account.HidesEntrance;
                account.HidesStyle = change.hide_qi_feng_info ?? account.HidesStyle;
                accounts.Touch();
                from.Send(ServerType, messageId, new SetPrivacyConfigResponse { result = 0, hide_ranking = account.HidesRank });
                break;
            case CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD when NetMessage.DecodeProto<GetHistoryGameRecordRequest>(body.Span) is { } asked:
                from.Send(ServerType, messageId, History(asked));
                break;
        }
    }

    GetHistoryGameRecordResponse History(GetHistoryGameRecordRequest asked)
    {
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
        return answer;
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
            winner_country = Account.HomeCountry,
            result_type = game.Winner,
            result_value = game.Points,
            total_round = game.MoveCount,
            chessbook_id = game.Id,
            chinese_rule = game.CountsArea ? 1 : 0,
        };
    }
}
