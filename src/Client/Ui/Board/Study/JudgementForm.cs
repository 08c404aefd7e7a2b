namespace Mochuan.Client.Ui.Board;

/// <summary>The texts of a judged position, ready to be shown; empty where there is nothing to say.</summary>
/// <param name="Note">Below the lead: the komi, or for whom the count waits.</param>
public sealed record JudgementForm(
    string Lead, string Note = "",
    string WhiteName = "", string WhitePoints = "", string WhiteCaptures = "",
    string BlackName = "", string BlackPoints = "", string BlackCaptures = "")
{
    /// <param name="black">How much black leads by; negative where white does.</param>
    /// <param name="inStones">Or else in points.</param>
    public static string LeadText(float black, bool inStones) => (MathF.Round(black, 2), inStones) switch
    {
        (0, _) => StrUtil.GetStr("均势"),
        ( > 0 and var lead, true) => StrUtil.GetStr("黑领先{0}子", UIHelper.Quarters(lead)),
        ( > 0 and var lead, false) => StrUtil.GetStr("黑领先{0}目", lead),
        (var lead, true) => StrUtil.GetStr("白领先{0}子", UIHelper.Quarters(-lead)),
        (var lead, false) => StrUtil.GetStr("白领先{0}目", -lead),
    };

    /// <param name="table">A "ui://Study/JudgeForm".</param>
    public void ShowIn(Template table)
    {
        table.Say("FormChessLead", Lead);
        table.Say("FormTitles", Note);
        table.Say("FormWhiteUserName", WhiteName);
        table.Say("FormWhiteChessCount", WhitePoints);
        table.Say("FormWhiteTiChess", WhiteCaptures);
        table.Say("FormBlackUserName", BlackName);
        table.Say("FormBlackChessCount", BlackPoints);
        table.Say("FormBlackTiChess", BlackCaptures);
    }
}
