namespace Mochuan.Client.Features.Play;

/// <summary>How long things stand on the screens of a game, in seconds.</summary>
static class GameTimes
{
    public const double Tip = 1.6;

    /// <summary>A question to the opponent, where the server names no time.</summary>
    public const int Question = 15;

    /// <summary>What the server's judge may take.</summary>
    public const int Judge = 9;
}
