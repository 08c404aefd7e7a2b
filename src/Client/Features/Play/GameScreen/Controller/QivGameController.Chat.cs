using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Play;

/// <summary>The chat of the game's room, where the opponent can be silenced for this game.</summary>
public sealed partial class QivGameController
{
    static IOSChatHallController Chat => IOSChatHallController.Inst;

    static long GetOpponentUid() => PlayerMgr.Inst.OpponentUserInfo?.uid ?? 0;

    static bool IsOpponentBlocked => NewFrameChatManage.Inst.IsBlockedOpponentForCurrentGame(GetOpponentUid());

    public void BlockChatClick()
    {
        if (IsOpponentBlocked)
            ClearCurrentOpponentChatBlock();
        else
            BlockCurrentOpponentChatForThisGame();
        Tips.Show(StrUtil.GetStr(IsOpponentBlocked ? "已屏蔽对局消息。" : "已取消屏蔽对局消息。"), countdownTime: 1);
    }

    public void CallWebmasterClick()
    {
        if (IsAI)
            Tips.Show(StrUtil.GetStr("人机对弈不能呼叫网管"));
        else
            AppUIManager.Inst.OpenFGUIByWindow(new CallWebMasterFguiView(BlockCurrentOpponentChatForThisGame));
    }

    void BlockCurrentOpponentChatForThisGame()
    {
        NewFrameChatManage.Inst.SetBlockedOpponentForCurrentGame(GetOpponentUid());
        Chat.Lines.RemoveLinesOf(GetOpponentUid());
        view.SetBlockChatStatus(IsOpponentBlocked);
    }

    void ClearCurrentOpponentChatBlock()
    {
        NewFrameChatManage.Inst.ClearBlockedOpponentForCurrentGame();
        view.SetBlockChatStatus(IsOpponentBlocked);
    }

    /// <summary>Coming back to the same room leaves the lines and the block as they are.</summary>
    void DelayLoginLivePCChatRoom()
    {
        Chat.EnterChatRoom(curLiveRoomKey!);
        view.SetBlockChatStatus(IsOpponentBlocked);
    }

    /// <summary>The service says something about the game.</summary>
    static void SetChatData(string content, string name = "系统消息") =>
        Chat.SettleHallDetailInfoData(ChatInfo.OfSystem(QivChatHelp.DecodeRichText(content), name));
}
