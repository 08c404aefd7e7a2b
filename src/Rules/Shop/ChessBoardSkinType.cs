namespace Mochuan.Rules;

/// <summary>The kinds of screen that have skins of their own; the skin server knows them by these numbers.</summary>
public enum ChessBoardSkinType
{
    Game = 1,
    Live = 2,

    /// <summary>The replay of a record.</summary>
    Chess = 3,

    Record = 4,

    /// <summary>Photos of boards and the AI pass share a number.</summary>
    Photo = 5,
    AI = 5,
}
