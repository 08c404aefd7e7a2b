using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Ai;

/// <summary>Has the coach analyse a finished game, and waits for that. Its object ends with the wait.</summary>
public sealed class AiCoachConversion(long chessId, string outTimeTips, Action finished, bool isUnderWay) : Component
{
    const int SecondsToWait = 15;

    /// <param name="outTimeTips">Says where the analysis will be found if it takes too long.</param>
    /// <param name="isUnderWay">The coach has begun already.</param>
    public static void Start(Component owner, long chessId, string outTimeTips, Action finished, bool isUnderWay = false)
    {
        if (chessId > 0)
            new SceneObject(owner.Object).Add(new AiCoachConversion(chessId, outTimeTips, finished, isUnderWay));
        else
            Tips.Show(StrUtil.GetStr("棋谱ID无效，无法开始分析"));
    }

    protected override async void OnCreated()
    {
        var wait = WaitView.Show(new(ChannelMgr.OutOfTimeInAll + SecondsToWait, StrUtil.GetStr("分析中"), IsRetry: true));
        wait.ActionCancel += Object.Destroy;
        WhenDestroyed(wait.Close);
        if (isUnderWay || await AiCoachService.ConvertToAiCoachAnalyzeRequest(this, chessId).Aloud() is { Code: 0 })
            StartConvertFinishWait();
        else
            Object.Destroy();
    }

    void StartConvertFinishWait()
    {
        var coach = AiCoachController.Inst;
        coach.ActionOnConvertFinishNotify += OnConvertFinishNotify;
        WhenDestroyed(() => coach.ActionOnConvertFinishNotify -= OnConvertFinishNotify);
        Delay(SecondsToWait, () =>
        {
            Object.Destroy();
            Tips.Show(outTimeTips);
        });
        AiCoachService.ConvertFinishNotifyRequest(chessId);
    }

    void OnConvertFinishNotify(ConvertFinishNotify notice)
    {
        if (!KatagoCommand.IsAbout(chessId, notice.chess_id))
            return;
        Object.Destroy();
        finished();
    }
}
