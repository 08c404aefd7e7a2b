using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Modes;

/// <summary>Another game of the kind that has just been played.</summary>
public static class AgainMatching
{
    public static void ItemClick()
    {
        var isAi = RoomManage.PlayRoomInst.gameInfo.rule.IsHumanVsAI;
        if (isAi && GameSvrMgr.Inst.playAgainstAiByGradeRequest is { } request)
            AiChessCommand.Inst.PlayAgainstAiByGrade(request);
        else if (!isAi && GameResultData.Inst.PlayTypeInfo is { } playType)
            GameModeSelectView.ProcessItemMatching(playType);
        else
            // The game was begun before this start of the client.
            AppUIManager.Inst.CreatSceneUI(SceneType.GameChoiceScene);
    }
}
