namespace Mochuan.Client.Features.Skins;

/// <summary>The kinds of screen that have skins of their own; the skin server knows them by these numbers.</summary>
public enum ChessBoardSkinType
{
    Game = 1,
    Live = 2,

    /// <summary>The replay of a record.</summary>
    Chess = 3,
}
