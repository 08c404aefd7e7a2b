namespace Mochuan.Practice.Engine;

/// <summary>Somebody who knows how to play: chooses moves and judges positions.</summary>
public interface IGoPlayer : IDisposable
{
    /// <summary>The move for the side whose turn it is.</summary>
    Task<Choice> Choose(Match match);

    /// <summary>Who owns what, in a position written as a grid of 19 by 19.</summary>
    /// <param name="isOver">Both players have passed: it is worth a longer look at what is dead.</param>
    Task<Judgement> Judge(string position, int boardSize, bool isOver = false);
}
