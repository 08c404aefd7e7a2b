using game_ai_vs;

namespace Mochuan.Client.Features.Ai;

/// <summary>The AI pass, in which each level asks for the better of two moves: the way in, the result and the share cards.</summary>
public sealed class AiPassController : SessionSingleton<AiPassController>
{
    /// <summary>The answer is for the screen that asked: it opens nothing over a game that has begun meanwhile.</summary>
    public async void ShowPanel()
    {
        if (await AiGameCommand.RequestCanGameInfo(SceneMgr.Inst.CurrentScene ?? (Component)this) is not { Reply: { } reply })
            return;
        switch ((PermissionType?)reply.permission_type)
        {
            case PermissionType.PermissionTypeShowRule:
                AppUIManager.Inst.OpenFGUIByWindow(new AiPassRulePanel());
                break;
            case PermissionType.PermissionTypeShowLoadQuestion:
                AppUIManager.Inst.OpenFGUIByWindow(new AIPassLoadPanel(reply.cost_orlen_score ?? 0));
                break;
            case PermissionType.PermissionTypeShowReceivePoints:
                AiPrompts.GoOrLenTask(0);
                break;
        }
    }

    /// <summary>Begins a run and shows its first level; false when it could not begin.</summary>
    public async Task<bool> StartAIPass(Component panel)
    {
        var answer = await AiGameCommand.FetchAiVsQuestionListRequest(panel).Aloud();
        // The run has cost points.
        OrlenData.Inst.ReqOrLenScore();
        if (answer.Reply is not { } reply)
            return false;
        LevelCrashModel.Inst.Begin(reply.question_list_id ?? 0, reply.question_list);
        AppUIManager.Inst.CreatSceneUI(SceneType.LevelCrashGamingPage);
        return true;
    }

    /// <summary>False when the result did not come.</summary>
    public async Task<bool> ShowResult(Component page)
    {
        if (await AiGameCommand.FetchAiVsResultPageRequest(page) is not { Reply: { } reply })
            return false;
        LevelCrashModel.Inst.Result = reply;
        AppUIManager.Inst.CreatSceneUI(SceneType.LevelCrashEndPage);
        return true;
    }

    public async void ShowSharePanel(Component page)
    {
        if (await AiGameCommand.RequestShareInfo(page) is { Reply: { } reply })
            AppUIManager.Inst.OpenFGUIByWindow(new AIPassSharePanel(reply));
    }
}
