namespace Mochuan.Client.Features.Play;

/// <summary>The texts of a judged position, ready to be shown; empty where there is nothing to say.</summary>
public sealed record JudgementForm(
    string Lead, string Komi = "",
    string WhiteName = "", string WhitePoints = "", string WhiteCaptures = "",
    string BlackName = "", string BlackPoints = "", string BlackCaptures = "",
    string Note = "");
