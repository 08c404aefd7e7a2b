namespace Mochuan.Online.Web;

/// <summary>What the web pages of <see cref="CGIMaker"/> tell.</summary>
public static partial class VSDKMessage
{
    /// <summary>A stake of the past. What was won includes the stake; a loss is negative.</summary>
    public sealed record BetHistoryEntry(
        string blackname, string whitename, string result, bool supportblack, long betAmount, long winAmount, int stage, int clientType, DateTime betTime);
}
