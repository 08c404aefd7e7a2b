namespace Mochuan.Client.Features.Play;

/// <summary>How the game ended for the user; the page of the switch "GameResult".</summary>
public enum ResultState
{
    Win = 0,
    Lose = 1,
    Draw = 2,
}
