namespace Mochuan.Client.Features.Play;

/// <summary>The texts of a judged position, ready to be shown; empty where there is nothing to say.</summary>
/// <param name="Note">Below the lead: the komi, or for whom the count waits.</param>
public sealed record JudgementForm(
    string Lead, string Note = "",
    string WhiteName = "", string WhitePoints = "", string WhiteCaptures = "",
    string BlackName = "", string BlackPoints = "", string BlackCaptures = "");
