using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Play;

/// <summary>The chat of the game's room, where the opponent can be silenced for this game.</summary>
public sealed partial class QivGameController
{
    static IOSChatHallController Chat => IOSChatHallController.Inst;

    static long GetOpponentUid() => PlayerMgr.Inst.OpponentUserInfo?.uid ?? 0;

    public void BlockChatClick()
    {
        var chat = NewFrameChatManage.Inst;
        if (chat.IsBlockedOpponentForCurrentGame(GetOpponentUid()))
        {
            chat.ClearBlockedOpponentForCurrentGame();
            Tips.Show(StrUtil.GetStr("已取消屏蔽对局消息。"), countdownTime: 1);
        }
        else
        {
            chat.SetBlockedOpponentForCurrentGame(GetOpponentUid());
            Chat.RemoveChatByUid(GetOpponentUid());
            Tips.Show(StrUtil.GetStr("已屏蔽对局消息。"), countdownTime: 1);
        }
        ShowBlock();
    }

    public void CallWebmasterClick() => AppUIManager.Inst.OpenFGUIByWindow(new CallWebMasterFguiView(() =>
    {
        if (!NewFrameChatManage.Inst.IsBlockedOpponentForCurrentGame(GetOpponentUid()))
            BlockChatClick();
    }));

    /// <summary>Coming back to the same room leaves the lines and the block as they are.</summary>
    void EnterChatRoom()
    {
        Chat.EnterChatRoom(curLiveRoomKey!);
        ShowBlock();
    }

    void ShowBlock() => view.SetBlockChatStatus(NewFrameChatManage.Inst.IsBlockedOpponentForCurrentGame(GetOpponentUid()));

    /// <summary>The service says something about the game.</summary>
    static void SetChatData(string content, string name = "系统消息") =>
        Chat.SettleHallDetailInfoData(ChatInfo.OfSystem(QivChatHelp.DecodeRichText(content), name));
}
