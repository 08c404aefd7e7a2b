namespace Mochuan.Practice.Game;

/// <summary>What one player may ask of the other.</summary>
public enum QuestionKind
{
    TakeBack,
    Count,
    CountedResult,
    Draw,
    Claim,
    AnotherGame,
}
