namespace Mochuan.Client.Features.Ai;

/// <summary>The list "ui://Review/PointSelection": the marks on the board with their figures, and the grade of the played move.</summary>
public sealed class OrLenPointSelectionView
{
    const string MultiTypeKey = "OrlenMultiType";

    readonly Template list;
    readonly Action<object?> choose;

    /// <param name="choose">Takes what the mark of the clicked row carries.</param>
    public OrLenPointSelectionView(Template list, Action<object?> choose, Action redraw)
    {
        (this.list, this.choose) = (list, choose);
        _ = new Choice(list.Child<StackPanel>("ComboxSelectPointType"), type =>
        {
            World.Current.Preferences.SetInt(MultiTypeKey, type);
            redraw();
        })
        { Page = ShowsSeveral ? 0 : 1 };
    }

    public static bool ShowsSeveral => World.Current.Preferences.GetInt(MultiTypeKey) == 0;

    public void ShowList(RoundDescription round, List<BoardCell> marks) =>
        list.Child<ItemsControl>("pointList").ShowRows(marks.Index(), "ui://Review/PointRow", (row, entry) =>
        {
            var (place, mark) = entry;
            var isCandidate = mark.data is KatagoData;
            var move = isCandidate ? round.Data!.WinrateList[place] : round.Data!.ActualWinrate;
            var isPlayed = (mark.y, mark.x) == (round.Played?.x, round.Played?.y);
            row.Say("sequence", !isCandidate ? "S" : place == 0 ? "1（J）" : $"{place + 1}");
            row.Child<TextBlock>("sequence").Classes.Set("river", isCandidate);
            row.Say("winrate", move is null ? "" : $"{CandidateText.GetColorDesc(round.Data.Color)} {Percent.Text(move.WinPercent)}");
            row.Say("muCha", move is { HasKomi: true } ? CandidateText.GetActualCombatKomiStr(move.Komi) : "");
            row.Child<Label>("Evaluation").ShowGrade(isPlayed ? move?.Evalue : null, isCandidate && place > 0 ? StrUtil.GetStr("{0}选", place + 1) : null);
            row.OnClick("row", () => choose(mark.data));
        });
}
