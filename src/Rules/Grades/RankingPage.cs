namespace Mochuan.Rules;

/// <summary>The web pages behind the places and badges of a profile.</summary>
public enum RankingPage
{
    Popularity = 1,
    KnifeGods = 3,
    Support = 4,
}
