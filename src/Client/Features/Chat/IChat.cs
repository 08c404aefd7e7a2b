using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>A place where many talk: a room or the hall.</summary>
public interface IChat
{
    /// <summary>The server has refused the user's last line, or has not answered.</summary>
    event Action? LineRefused;

    ObservableCollection<ChatInfo> Lines { get; }

    void SendMessage(string text);
}
