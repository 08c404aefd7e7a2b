using user_info_panel_svr;

namespace Mochuan.Practice.Accounts;

/// <summary>What a player keeps from others, and what two players have achieved lately and against each other.</summary>
sealed class ProfilePanelServer(PracticeContext practice)
{
    const int GamesListed = 30;

    public static void AddTo(PracticeContext practice)
    {
        var panel = new ProfilePanelServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_USER_INFO_PANEL_SVR);
        server.On(CLINET_MSG_ID.MTID_GET_PRIVACY_CONFIG, panel.Privacy);
        server.On<SetPrivacyConfigRequest, SetPrivacyConfigResponse>(CLINET_MSG_ID.MTID_SET_PRIVACY_CONFIG, panel.SetPrivacy);
        server.On<GetHistoryGameRecordRequest, GetHistoryGameRecordResponse>(CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD, panel.History);
        server.On<UpdateSignatureRequest, UpdateSignatureResponse>(CLINET_MSG_ID.MTID_UPDATE_SIGNATURE, panel.SetSignature);
    }

    UpdateSignatureResponse SetSignature(Session from, UpdateSignatureRequest request)
    {
        var signature = request.signature?.Trim() ?? "";
        if (signature.Length > ProfileTerms.LongestSignature || signature.Any(char.IsControl))
            return new() { result = 1, result_desc = practice.Translate(from.Uid, "签名太长或含有不能显示的字符") };
        var account = practice.Accounts[from.Uid];
        account.Signature = signature;
        practice.Accounts.Save(account);
        return new() { result = 0 };
    }

    GetPrivacyConfigResponse Privacy(Session from)
    {
        var account = practice.Accounts[from.Uid];
        return new GetPrivacyConfigResponse
        {
            result = 0,
            hide_ranking = account.HidesRank,
            hide_enterroom_notice = account.HidesEntrance,
            hide_qi_feng_info = account.HidesStyle,
        };
    }

    SetPrivacyConfigResponse SetPrivacy(Session from, SetPrivacyConfigRequest change)
    {
        var account = practice.Accounts[from.Uid];
        account.HidesRank = change.hide_ranking ?? account.HidesRank;
        account.HidesEntrance = change.hide_enterroom_notice ?? account.HidesEntrance;
        account.HidesStyle = change.hide_qi_feng_info ?? account.HidesStyle;
        practice.Accounts.Save(account);
        return new SetPrivacyConfigResponse { result = 0, hide_ranking = account.HidesRank };
    }

    GetHistoryGameRecordResponse History(Session from, GetHistoryGameRecordRequest asked)
    {
        var (black, white) = (asked.black_id ?? 0, asked.white_id ?? 0);
        var isFlyCutter = asked.additionalrule == (int)AdditionalRuleType.EN_ADDI_FLY_CUTTER;
        var mutual = practice.PlayedGames.Between(black, white, isFlyCutter);
        var answer = new GetHistoryGameRecordResponse
        {
            result = 0,
            trans = asked.trans,
            black_info = Record(black, mutual, isFlyCutter),
            white_info = Record(white, mutual, isFlyCutter),
        };
        answer.match_info.AddRange(mutual.Take(GamesListed).Select(Describe));
        return answer;
    }

    HistoryGameRecord Record(long uid, List<PlayedGame> mutual, bool isFlyCutter)
    {
        var ((won, lost), recent) = (LatestResults.Totals(practice, uid, isFlyCutter), LatestResults.Of(practice, uid, isFlyCutter));
        return new HistoryGameRecord
        {
            uid = uid,
            total_win = won,
            total_lost = lost,
            recent_win = recent.Count(hasWon => hasWon),
            recent_lost = recent.Count(hasWon => !hasWon),
            mutual_win = mutual.Count(game => game.WinnerUid == uid),
        };
    }

    HistoryMatchInfo Describe(PlayedGame game)
    {
        var winner = practice.Accounts.ByUid(game.WinnerUid);
        return new HistoryMatchInfo
        {
            date_time = game.Ended.ToUnixTimeSeconds(),
            winner_nickname = winner?.Nickname,
            winner_username = winner?.GlobalName,
            winner_grade = game.Winner == 1 ? game.BlackGrade : game.WhiteGrade,
            winner_country = winner?.Country,
            result_type = game.Winner,
            result_value = game.Points,
            // Clients count no passes.
            total_round = new SgfProperties(game.Sgf).Moves.Count(move => !move.IsPass),
            chessbook_id = game.Id,
            chinese_rule = game.CountsArea ? 1 : 0,
        };
    }
}
