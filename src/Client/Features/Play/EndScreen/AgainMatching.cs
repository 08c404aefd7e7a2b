using proto.ai_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>Another game of the kind that has just been played.</summary>
public static class AgainMatching
{
    /// <summary>What the button for it says.</summary>
    public static string Title => StrUtil.GetStr(AiRequest is null ? "重新匹配" : "再来一局");

    static bool WasAgainstAi => RoomManage.PlayRoomInst.gameInfo.rule.IsHumanVsAI;

    /// <summary>What began the last game, if that was one against the AI. A client that has not begun it does not know.</summary>
    static PlayAgainstAiByGradeRequest? AiRequest => WasAgainstAi ? GameSvrMgr.Inst.playAgainstAiByGradeRequest : null;

    public static void ItemClick()
    {
        if (AiRequest is { } request)
            AiChessService.Inst.Begin(request);
        else if (WasAgainstAi)
            Entrances.Open.AiGame();
        else if (GameResultData.Inst.PlayTypeInfo is { } playType)
            Entrances.Open.Match(playType);
        else
            AppUIManager.Inst.CreatSceneUI(SceneType.GameChoiceScene);
    }
}
