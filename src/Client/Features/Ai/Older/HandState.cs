namespace Mochuan.Client.Features.Ai;

/// <summary>How far the recommendation for one move of a record has got.</summary>
/// <param name="Line">Null while it is waited for.</param>
/// <param name="IsQueued">The server has taken the request, and names its place in the queue when asked.</param>
public sealed record HandState(KatagoData? Line = null, bool IsQueued = false);
