namespace Mochuan.Online;

/// <summary>The outcome of asking for a user.</summary>
/// <param name="User">Null when there is no such user, or no answer.</param>
/// <param name="IsAnswered">False when the request failed or timed out.</param>
public readonly record struct UserLookup(User? User, bool IsAnswered);
