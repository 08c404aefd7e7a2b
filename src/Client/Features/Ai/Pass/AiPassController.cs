using game_ai_vs;
using POS_ERR_CODE = pos_judge_svr.POS_ERR_CODE;

namespace Mochuan.Client.Features.Ai;

/// <summary>The AI pass, in which each level asks for the better of two moves: the way in, the result and the share cards.</summary>
public sealed class AiPassController : SessionSingleton<AiPassController>
{
    /// <summary>Says why a request led nowhere.</summary>
    public static void TellFailure(object? reply, int? result) => Tips.Show((POS_ERR_CODE?)result switch
    {
        _ when reply is null => Tips.NoAnswer,
        POS_ERR_CODE.NEC_KATAGO_QUERY_TIMEOUT => StrUtil.GetStr("澄弈推荐排队较多，请稍后再试"),
        POS_ERR_CODE.NEC_KATAGO_QUERY_ERROR => StrUtil.GetStr("引擎没有响应，无法分析"),
        _ => StrUtil.GetStr("请求异常，错误码：{0}", result),
    });

    /// <summary>The answer is for the screen that asked: it opens nothing over a game that has begun meanwhile.</summary>
    public async void ShowPanel()
    {
        var reply = await AiGameCommand.RequestCanGameInfo(SceneMgr.Inst.CurrentScene ?? (Component)this);
        if (reply is not { result: 0 })
        {
            TellFailure(reply, reply?.result);
            return;
        }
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
        var reply = await AiGameCommand.FetchAiVsQuestionListRequest(panel);
        // The run has cost points.
        OrlenData.Inst.ReqOrLenScore();
        if (reply is not { result: 0 or null, question_list.Count: > 0 })
        {
            TellFailure(reply, reply?.result);
            return false;
        }
        LevelCrashModel.Inst.Begin(reply.question_list_id ?? 0, reply.question_list);
        AppUIManager.Inst.CreatSceneUI(SceneType.LevelCrashGamingPage);
        return true;
    }

    /// <summary>False when the result did not come.</summary>
    public async Task<bool> ShowResult(Component page)
    {
        var reply = await AiGameCommand.FetchAiVsResultPageRequest(page);
        if (reply is not { result: 0 or null })
        {
            TellFailure(reply, reply?.result);
            return false;
        }
        LevelCrashModel.Inst.Result = reply;
        AppUIManager.Inst.CreatSceneUI(SceneType.LevelCrashEndPage);
        return true;
    }

    public async void ShowSharePanel(Component page)
    {
        var reply = await AiGameCommand.RequestShareInfo(page);
        if (reply is { result: 0 })
            AppUIManager.Inst.OpenFGUIByWindow(new AIPassSharePanel(reply));
        else
            TellFailure(reply, reply?.result);
    }
}
