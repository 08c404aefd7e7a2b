namespace Mochuan.Practice.Game;

/// <summary>How the players hear of a question.</summary>
/// <param name="Ask">Puts it to a player, with the seconds to answer in.</param>
/// <param name="Wait">Tells the asker for how long he may have to wait.</param>
/// <param name="Answer">Tells the asker whether the other agrees.</param>
public sealed record QuestionNotices(Action<Seat, int> Ask, Action<int>? Wait = null, Action<bool>? Answer = null);
