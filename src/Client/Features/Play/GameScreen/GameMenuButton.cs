namespace Mochuan.Client.Features.Play;

/// <summary>The buttons of the game menu that stay pressed while what they opened is open.</summary>
public enum GameMenuButton
{
    ResignBtn = 0,
    AIJudgeBtn = 1,
    PosjudgementBtn = 2,
    SkinBtn = 3,
    KeyBoardBtn = 4,
    MoreBtn = 5,

    /// <summary>Trying moves on a copy of the game.</summary>
    OrLenTryBtn = 6,
}
