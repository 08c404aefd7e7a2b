namespace Mochuan.Tests.Practice;

/// <summary>What players can be matched for, as the services number it. The games with knives are in <see cref="FlyCutterFieldIds"/>.</summary>
static class GameFields
{
    public const int RankedNineLines = 91, FriendlyNineLines = 92, Fast = 101, Ranked = 105, Friendly = 106;

    /// <summary>Not a game: a battle over problems.</summary>
    public const int RandomBattle = 201;
}
