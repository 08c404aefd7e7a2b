namespace Mochuan.Client.Features.Live;

/// <summary>A tagged move of the watched game, as the quick report shows it.</summary>
/// <param name="Round">Counted from 1.</param>
/// <param name="ActualWinRate">The mover's chances in percent after this move, and after the AI's best one.</param>
/// <param name="PointType">Which of the AI's first three choices the move was; 0 for none.</param>
public sealed record ReportedMove(
    int Round, RoundTagInfo Tag, StoneColor Side, double ActualWinRate, double OrlenWinRate, int PointType, string Commentary)
{
    const double Even = 50;

    public bool IsBad => Tag.tag_type == (int)proto.game.TagType.TAG_TYPE_BAD;

    static ChessData Record => RoomManage.getLiveRoom.GetChessData();

    static EachRoundBlackWinRate Rates => GameData.Inst.roomModel.blackWinRate;

    public static IEnumerable<ReportedMove> All(int most) =>
        from round in GameData.Inst.roomModel.GetTaggedRoundsForQuickReport(most)
        let tag = GameData.Inst.roomModel.GetDisplayRoundTag(round)
        where tag?.tag_name.Length > 0
        select Of(round, tag);

    /// <summary>The position after so many moves. The watched record stays where the user has left it.</summary>
    public static BoardShown Position(int moves)
    {
        var copy = new ChessData();
        Record.CloneMainbranch(copy);
        copy.GotoRound(moves + 1);
        return BoardShown.Of(copy.board, isTry: false, startRound: 1, SHOW_ROUND_TYPE.NO_ROUND, numberCount: 0);
    }

    /// <summary>A bad move is shown before it was played, beside the AI's choice.</summary>
    public (BoardShown Position, IReadOnlyList<BoardCell> Marks) Diagram()
    {
        if (!IsBad)
            return (Position(Round), []);
        var before = Math.Max(Round - 1, 0);
        var marks = MoveVerdict.Of(before, Record.setPiece.mainBranch.GetSetPiece(before), Rates, withLead: false).Marks;
        foreach (var mark in marks)
            mark.labelOnTheStone = "";
        return (Position(before), marks);
    }

    static ReportedMove Of(int round, RoundTagInfo tag)
    {
        var before = Math.Max(round - 1, 0);
        var (rate, verdict) = (Rates.GetBlackWinRateByRound(before), Rates.GetThisRoundOrLenEvaluate(before));
        var played = Record.setPiece.mainBranch.GetSetPiece(before);
        var side = rate?.ThisRoundColor is { } known and not StoneColor.SC_NONE ? known : played?.side ?? StoneColor.SC_BLACK;
        return new(
            round,
            tag,
            side,
            verdict?.winPercent ?? Even,
            verdict is null ? Even : rate!.WinPercent(side),
            ReportCommentary.PointType(before, played, rate?.orlen_recommends.FirstOrDefault()),
            ReportCommentary.Text(round));
    }
}
