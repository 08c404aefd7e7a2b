namespace Mochuan.Client.Ui.Board;

/// <summary>Showing and hiding the coordinates.</summary>
public partial class RezovEvBoard
{
    public void ShowCoordinateNum() => SetCoordinates(true);

    public void HideCoordinateNum() => SetCoordinates(false);
}
