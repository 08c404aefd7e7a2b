/*
 * Names the styles for SetBoardStyle, where Rock selects the slate skin if the board kind has
 * styles.
 */
namespace Mochuan.Client.Ui.Board;

public enum ShareBoardStyle
{
    Wood,
    Rock,
}
