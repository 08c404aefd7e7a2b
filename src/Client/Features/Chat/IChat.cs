using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>A place where many talk: a room or the hall.</summary>
public interface IChat
{
    /// <summary>The server has refused this line of the user's, or has not answered.</summary>
    event Action<string>? LineRefused;

    ObservableCollection<ChatInfo> Lines { get; }

    void SendMessage(string text);
}
