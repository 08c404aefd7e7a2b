namespace Mochuan.Client.Ui.Board;

/// <summary>Parts of a board, and small ones.</summary>
public partial class RezovEvBoard
{
    /// <summary>Draws the stones of a neighbouring game; its cells are read by column and row.</summary>
    public void RefreshPartyicalBoard(BoardCell?[,] cells, int lines, bool isTry, int startRound, int lastRound, SHOW_ROUND_TYPE numbered, int numberCount) =>
        RefreshMiniBoard(cells, lines, isTry, startRound, lastRound, SHOW_ROUND_TYPE.NO_ROUND, numberCount);

    /// <summary>The markers of a thumbnail take no taps.</summary>
    public void ShowMiniBoardFloatLayer(IEnumerable<BoardCell> cells) => ShowBoardFloatLayer(cells, board.Lines, bindEvent: false);

    public void HideMiniBoardFloatLayer() => HideBoardFloatLayer();
}
