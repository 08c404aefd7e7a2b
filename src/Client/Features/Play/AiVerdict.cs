namespace Mochuan.Client.Features.Play;

/// <summary>How the service's AI saw a game when it ended: the winner's chance in percent, and the lead in points.</summary>
public sealed record AiVerdict(float WinRate, float Lead)
{
    /// <summary>Null where the result is not to show one.</summary>
    public static AiVerdict? Of(proto.game.SetGameResultNotify result) =>
        result.display_ai_result == true ? new((result.ai_win_rate ?? 0) / 100f, (result.ai_win_point ?? 0) / 100f) : null;
}
