namespace Mochuan.Practice.Engine;

/// <summary>Somebody who chooses moves.</summary>
public interface IGoPlayer
{
    /// <summary>The move for the side whose turn it is.</summary>
    Task<Choice> Choose(Match match, CancellationToken cancel = default);
}
