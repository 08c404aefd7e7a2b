namespace Mochuan.Client.Ui.Board;

/// <summary>Whole positions, and who owns what in them.</summary>
public partial class RezovEvBoard
{
    public void Show(BoardShown shown)
    {
        InitBoard(shown.Lines, BoardStyle.Rocky, XmlSetting.Inst.m_AxisPlayerState);
        RefreshBoard(shown.Cells, shown.Lines, shown.IsTry, shown.StartRound, shown.LastRound, shown.Numbered, shown.NumberCount);
    }

    /// <param name="owners">361 characters, row by row: 1 black's, 2 white's, 0 nobody's.</param>
    public void ShowTrendPoints(string owners, int boardSize)
    {
        for (var row = 0; row < boardSize; row++)
            for (var col = 0; col < boardSize; col++)
            {
                var owner = owners.ElementAtOrDefault(row * BoardSize.BS_MAX + col) - '0';
                ShowTrendPoint(owner is 1 or 2 && CanShowTrends(owner, row, col) ? owner : 0, row, col);
            }
    }
}
