namespace Mochuan.Client.Features.Live;

/// <summary>A line of the ranking by boxes, or of the winners of a draw.</summary>
sealed record LuckyBoxRow(string Rank, string Name, string Figure, bool IsOwn)
{
    public const string Address = "ui://LotterySupport/LuckBagRow";

    public static void Show(Template row, LuckyBoxRow line)
    {
        row.Pages("Own").Page = line.IsOwn ? 1 : 0;
        row.Say("rank", line.Rank);
        row.Say("name", line.Name);
        row.Say("count", line.Figure);
    }
}
