namespace Mochuan.Client.Features.Ai;

/// <summary>Joins the AI card to a board on which moves are tried: marks the candidates of the position shown, and lays out their lines.</summary>
/// <param name="room">The room of the game.</param>
/// <param name="redraw">Has the page draw its board anew, and then call <see cref="Draw"/>.</param>
public sealed class AiStudy(Template card, RezovEvBoard board, TryMode mode, Func<Room> room, Action redraw) : Component
{
    /// <summary>The candidates on the card are those of the position where the tried moves begin.</summary>
    bool isInLine;

    public KatagoView View { get; private set; } = null!;

    public KatagoController Controller => View.Controller;

    /// <summary>The candidates that the page has for the game's position after so many moves, from a review or a broadcast.</summary>
    public Func<int, List<KatagoData>?> KnownAt { get; set; } = _ => null;

    /// <summary>The first candidate whose line holds the tried moves in their order; -1 for none.</summary>
    public static int FindBelongingKataIndex(IReadOnlyList<SetPiece> tried, List<KatagoData> candidates) => candidates.FindIndex(candidate =>
        candidate.Pieces.Aggregate(0, (found, move) => found < tried.Count && IsSame(tried[found], move) ? found + 1 : found) == tried.Count);

    /// <summary>Commentators' variations whose captions carry a <see cref="WinRateNote"/>.</summary>
    public static List<KatagoData> MakeJieshuoWinrate(SetPieceData game, int round) =>
    [
        .. from index in Enumerable.Range(0, game.GetBranchNum(round + 1, SetPieceData.NormalBranch))
           let line = game.GetBranch(round + 1, index, SetPieceData.NormalBranch)!
           let note = WinRateNote.Note().Match(line.desc)
           where note.Success && !line.empty
           select new KatagoData
           {
               Point = line[0],
               Pieces = line,
               WinRate = float.Parse(note.Groups[1].Value, CultureInfo.InvariantCulture),
               ScoreLead = note.Groups[2].Success ? float.Parse(note.Groups[2].Value, CultureInfo.InvariantCulture) : KatagoData.NoScore,
           },
    ];

    /// <summary>Brings the card up to date with the board.</summary>
    /// <param name="withMarks">False while the board carries other marks.</param>
    public void Draw(bool withMarks)
    {
        var here = FindOrlenData();
        isInLine = here is null && mode.CurRoundNumInt > mode.GameRound;
        if (isInLine)
            ShowLineTried();
        else
            View.ShowKatago(here);
        if (withMarks && here is not null)
            board.ShowBoardFloatLayer(CandidateMarks.Of(here, View.IsSelectMorePoint), BoardSize.BS_19, bindEvent: true);
    }

    /// <summary>Tries a line from the position shown.</summary>
    public void ShowKataGoRecommendPoints(IEnumerable<SetPiece> line)
    {
        mode.Rebase();
        foreach (var move in line)
            if (!mode.PutStone(move.y, move.x, move.side))
                break;
    }

    protected override void OnCreated()
    {
        View = Object.Add(new KatagoView(card));
        View.OnSelectPointType += redraw;
        Controller.OnResponseKatago += (_, _) => redraw();
        Controller.OnReqKatagoParam = () =>
        {
            mode.Rebase();
            return Position();
        };
        Controller.OnSelectPoint += candidate =>
        {
            if (isInLine)
                mode.GoTo(mode.GameRound);
            ShowKataGoRecommendPoints(candidate.Pieces);
        };
        board.MarkTapped += mark =>
        {
            if (mark.data is KatagoData candidate)
                ShowKataGoRecommendPoints(candidate.Pieces);
        };
    }

    static bool IsSame(SetPiece one, SetPiece other) => (one.x, one.y, one.side) == (other.x, other.y, other.side);

    ReqKatagoParam Position(int? moves = null) => ReqKatagoParam.CreateOrleneParm(
        mode.GetChessData, room().gameInfo.rule, moves, setUpAsMoves: Controller.OrlenScene == pos_judge_svr.SceneType.ST_PHOTO);

    List<KatagoData>? FindOrlenData()
    {
        var key = Position().pieces;
        if (mode.CurTryStatus is TryStatus.TS_LIVE or TryStatus.TS_ORIGIN)
        {
            var known = KnownAt(mode.CurRoundNumInt) ?? MakeJieshuoWinrate(room().GetChessData().setPiece, mode.CurRoundNumInt);
            if (known.Count > (Controller.FindKataGoData(key)?.Count ?? 0))
                Controller.Model.Remember(key, known, multi: false);
        }
        return Controller.FindKataGoData(key);
    }

    void ShowLineTried()
    {
        var candidates = Controller.FindKataGoData(Position(mode.GameRound).pieces) ?? [];
        var tried = mode.GetChessData.setPiece.GetSetPieceSequence().Take(mode.CurRoundNumInt).Skip(mode.GameRound).ToList();
        var index = FindBelongingKataIndex(tried, candidates);
        View.ShowKatago(index >= 0 ? candidates : null, index);
    }
}
