using proto.chessbook;
using proto.game;

namespace Mochuan.Practice.Records;

/// <summary>Takes the games that users have entered by hand.</summary>
sealed class UploadServer(PracticeContext practice)
{
    const int Refused = -1;
    const int LongestText = 100, MostMoves = 1000, MostHandicap = 9;
    const int TerritoryKomi = 650;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("uploads", "CREATE TABLE uploads (game INTEGER PRIMARY KEY, uid INTEGER); CREATE INDEX uploads_of ON uploads (uid)");
        practice.Gateway.Server(Servers.CHESSBOOK_SVR)
            .On<AddRecordChessbookRequest, AddRecordChessbookResponse>(F_CHESSBOOK_MSG_ID.MTID_ADD_RECORD_CHESSBOOK, new UploadServer(practice).Upload);
    }

    AddRecordChessbookResponse Upload(Session from, AddRecordChessbookRequest request)
    {
        var (black, white, title) = (request.blacknick ?? "", request.whitenick ?? "", request.title ?? "");
        if (new[] { black, white, title }.Any(text => text.Length > LongestText) || request.winner is < 0 or > 2 || Replay(request) is not { } match)
            return new() { result = Refused };
        var game = new PlayedGame
        {
            Id = practice.PlayedGames.NewId(),
            Title = title,
            BoardSize = match.Size,
            ChessRule = match.CountsArea ? ChessRule.CHINA : ChessRule.JAPAN,
            Handicap = match.Rule.handicap ?? 0,
            Komi = match.Rule.komi ?? 0,
            Winner = request.winner ?? 0,
            Points = request.point ?? 0,
            MoveCount = match.Moves.Count,
            Started = practice.Now,
            Ended = practice.Now,
            Position = match.Position(),
            Sgf = match.Sgf(CSGF.DealSpecialString(black), CSGF.DealSpecialString(white)),
        };
        // A client that never got the reply sends the same record again.
        var same = practice.PlayedGames.Select($"SELECT games.* FROM games JOIN uploads ON game = id WHERE uid = {from.Uid} AND sgf = {game.Sgf}");
        if (same.FirstOrDefault(stored => (stored.Title, stored.Winner) == (title, game.Winner)) is { } first)
            return new() { result = 0, chessid = (ulong)first.Id };
        practice.PlayedGames.Add(game);
        practice.Database.Run($"INSERT INTO uploads VALUES ({game.Id}, {from.Uid})");
        return new() { result = 0, chessid = (ulong)game.Id };
    }

    /// <summary>Null for moves that are no game. The handicap's stones stand where the rule puts them.</summary>
    static Match? Replay(AddRecordChessbookRequest request)
    {
        var (handicap, countsArea) = (request.handicap ?? 0, request.rule == (int)ENRuleType.ELT_RULE_CN);
        if (handicap is < 0 or > MostHandicap || request.stone_moves.Count > MostMoves)
            return null;
        var match = new Match(new GameRule
        {
            boardsize = BoardSize.BS_19,
            chess_rule = (int)(countsArea ? ChessRule.CHINA : ChessRule.JAPAN),
            handicap = handicap,
            komi = handicap > 0 ? 0 : countsArea ? Match.AreaKomi : TerritoryKomi,
        });
        foreach (var move in request.stone_moves.Where(move => move.flag == StoneMoveFlag.E_NOMAL_MOVE))
        {
            var side = move.color == proto.game.StoneColor.WHITE ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
            // Passes are not sent.
            if (side != match.ToMove)
                match.Pass(match.ToMove);
            if (!match.Play(side, move.x ?? 0, move.y ?? 0))
                return null;
        }
        return match;
    }
}
