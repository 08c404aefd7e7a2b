/*
 * Turns the AI's answers, in their different formats, into one review model. Each public method
 * first calls Renew, so nothing of an earlier review is mixed in, and then fills the new model.
 * Reports and detailed reviews store candidates for each position, then derive the played moves,
 * the curve, the blunders and the level from them, in that order. Plain reviews bring only curves.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>Holds the review of the record on screen. Each kind of answer from the AI replaces it whole.</summary>
public sealed class OrLenWinrateModelWrapper
{
    const int MostCandidates = 3;

    public OrlenWinrateModel _roomModel { get; private set; } = new();

    /// <summary>Reads a report, whose result the caller has checked.</summary>
    public void SetGaojiDataNew(SetPieceData setpiecedata, string JingjieData, int boardSize = BoardSize.BS_19)
    {
        var store = Renew();
        // root_round counts from 1 but the store counts moves played, so root_round 1 becomes
        // round 0, the empty start. Candidates without moves are dropped and a position with none
        // left is skipped, which also makes SetPieces[0] below possible. The first stone of the
        // best line tells who is to move.
        foreach (var position in JsonFields.ReadJson(JingjieData).GetJsonList("move_branch"))
            if (position.GetJsonList("branch").Select(branch => ReadCandidate(branch, boardSize)).Where(HasMoves).ToList() is [var best, ..] candidates)
                store.SetEachRoundBlackWinRateArray(position.GetJsonInt("root_round") - 1, best.SetPieces[0].side, candidates);
        _roomModel.SetOrlenStat(JingjieData);
        // Runs after the loop because a played move is judged by the position after it, so the
        // positions must be stored first.
        store.GenerateActualWinrate(setpiecedata);
        _roomModel.GenerateCureLine();
        _roomModel.GenerateBlunderAnalysisPoints();
        _roomModel.GeneratePerformLevel();
    }

    /// <summary>Reads a plain review: for each move, the chances (a fraction) and the lead of its player after it.</summary>
    public void SetOrlenCurve(IReadOnlyList<float> winrates, IReadOnlyList<float> score_ary, ChessData chessdata)
    {
        // Done before the check of the counts, so a mismatch leaves an empty review and not the
        // previous one.
        Renew();
        var moves = chessdata.setPiece.mainBranch;
        if (winrates.Count != moves.size)
        {
            Log.Error("winrates.Count != branch.size()");
            return;
        }
        // The input is seen from the player of each move, the curves from black. A lead of 3.5
        // after a white move becomes -3.5, and white's chances are replaced by the rest. The move
        // with index 0 is drawn at 1.
        _roomModel.SetOrlenCureLine(
            [.. winrates.Select((rate, move) => OrlenCurves.WinratePoint(IsBlack(move) ? rate * 100 : Percent.Rest(rate * 100), move + 1, move))],
            [.. score_ary.Select((lead, move) => OrlenCurves.KomiPoint(IsBlack(move) ? lead : 0 - lead, move + 1))]);

        bool IsBlack(int move) => moves.GetCurrStone(move) == StoneColor.SC_BLACK;
    }

    /// <summary>Begins a review that has only black's curves.</summary>
    public OrlenWinrateModel SetCurves(List<CurePoint> winrate, List<CurePoint> lead)
    {
        Renew();
        _roomModel.SetOrlenCureLine(winrate, lead);
        return _roomModel;
    }

    /// <summary>Reads a detailed review, which is always of a game on 19 lines.</summary>
    public void SetOrlenJingjie(SetPieceData setpiecedata, IEnumerable<RoundWrapper> rounds)
    {
        var store = Renew();
        var moves = setpiecedata.mainBranch;
        foreach (var (round, data) in rounds)
        {
            // The side to move is the opponent of whoever played last: at round 5 that is the move
            // with index 4. Where there is no last move, the colour of the record's first move is
            // taken.
            var side = moves[round - 1] is { } last ? ChessUtil.GetOpponentStone(last.side) : moves.GetCurrStone(0);
            store.SetEachRoundBlackWinRateArray(round, side, [.. data.Select(move => ReadCandidate(move, side)).Where(HasMoves).Take(MostCandidates)]);
        }
        store.GenerateActualWinrate(setpiecedata);
        _roomModel.GenerateCureLine();
        _roomModel.GenerateBlunderAnalysisPointsLocal();
        _roomModel.GeneratePerformLevelLocal();
    }

    /// <summary>
    /// Replaces the model object itself, so a reference to _roomModel taken earlier still shows the
    /// old review.
    /// </summary>
    OrlenGaojiWinrate Renew() => (_roomModel = new() { GaojiWinrate = OrlenGaojiWinrate.ForReview() }).GaojiWinrate;

    static bool HasMoves(WinrateItem candidate) => candidate.SetPieces.Count > 0;

    static WinrateItem ReadCandidate(JsonElement branch, int boardSize)
    {
        // The lead may be missing. Komi is then 0 and only HasKomi tells this from an even
        // position.
        var lead = RoundWrapper.Number(branch, "score2");
        var line = branch.GetJsonList("path").Select(move => new SetPiece(move.GetJsonInt("x"), move.GetJsonInt("y"), (StoneColor)move.GetJsonInt("color")));
        return new WinrateItem
        {
            WinPercent = Percent.OfFraction(branch.GetJsonFloat("win_rate")),
            HasKomi = lead is not null,
            Komi = (float)(lead ?? 0),
            SetPieces = KatagoData.OnBoard(line, boardSize),
        };
    }

    static WinrateItem ReadCandidate(RoundWrapper.MoveData move, StoneColor side)
    {
        // Rows are counted from the other edge here, so on 19 lines row 4 becomes y 15. The path
        // has no colours: even indexes belong to the side to move, odd ones to the opponent.
        var line = move.path_split.Select((point, index) =>
            new SetPiece(point.col, BoardSize.BS_19 - point.row, index % 2 == 0 ? side : ChessUtil.GetOpponentStone(side)));
        return new WinrateItem
        {
            WinPercent = Percent.Round(move.win_rate * 100),
            HasKomi = move.score2 is not null,
            Komi = move.score2 ?? 0,
            SetPieces = KatagoData.OnBoard(line, BoardSize.BS_19),
        };
    }
}
