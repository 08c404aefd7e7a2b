namespace Mochuan.Online;

/// <summary>The cause of what a server says without being asked.</summary>
public enum Push
{
    /// <summary>It has to do with the game that the user plays, and may ask him something over the board.</summary>
    OfTheGame,
    Other,
}
