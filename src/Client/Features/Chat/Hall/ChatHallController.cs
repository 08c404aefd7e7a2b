using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>The lines of the hall, where everybody who is online talks. They gather while its panel is closed too.</summary>
public sealed class ChatHallController : SessionSingleton<ChatHallController>, IChat
{
    /// <summary>The hall's number among the rooms of the older servers.</summary>
    public const int Room = 0;

    public event Action<string>? LineRefused;

    public ObservableCollection<ChatInfo> Lines { get; } = [];

    /// <summary>The chat link starts anew, in case it has died unnoticed.</summary>
    public static void FirstOpenChatHallPanel()
    {
        NetworkManager.Inst.ChatConnection.ReConnect();
        AppUIManager.Inst.OpenFGUIByWindow(new ChatHallPanel());
    }

    /// <summary>A guest must bind a phone before speaking here.</summary>
    public void SendMessage(string text)
    {
        if (PlayerLoginDataMgr.Inst.LoginType is LoginType.LoginByGuest or LoginType.LoginByPC && !CorvinCommon.Inst.IsBindingPhone)
        {
            LineRefused?.Invoke(text);
            NewAlert.Confirm(StrUtil.GetStr("游客绑定手机号后才能在大厅发言，现在绑定吗？"), () => AppUIManager.Inst.OpenFGUIByWindow(new BindingPhoneView()));
        }
        else
            MessageServerChat.Inst.Send(Room, text, () => LineRefused?.Invoke(text));
    }

    /// <summary>Keeps only what people have said: all else was worded in the language that the user read then.</summary>
    public void DropAnnouncements() =>
        Lines.RemoveLines(line => line.iSSystemNotify || line is { Tapped: not null, iType: not ChatInfo.Type.RedPacket });

    public void SettleHallDetailInfoData(ChatInfo line)
    {
        if (!line.IsValid || (line.iType == ChatInfo.Type.Gift && UtilityTools.IsChampionBlocked))
            return;
        Lines.AddLine(line);
    }
}
