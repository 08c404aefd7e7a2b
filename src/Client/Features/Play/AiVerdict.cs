namespace Mochuan.Client.Features.Play;

/// <summary>How the service's AI saw a game when it ended: the winner's chance in percent, and the lead in points.</summary>
public sealed record AiVerdict(float WinRate, float Lead);
