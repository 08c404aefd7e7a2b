namespace Mochuan.Client.Ui.Board;

/// <summary>Where a player stands on the play screen: the user on the left, the opponent on the right, whatever their colours.</summary>
public enum PlayerSide
{
    None = 0,
    Own = 1,
    Opponent = 2,
}
