using Avalonia.Controls;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Play;
using proto.game;
using Stone = Mochuan.Client.Ui.Board.Stone;

namespace Mochuan.Client.Features.Live;

/// <summary>What is announced over a watched board: a thrown knife, and the countdowns of pauses.</summary>
sealed class KnifeNotices(Template notices) : Component
{
    const int SickleMoves = 3, LongestPause = 7200, UndecidedSeconds = 3;
    const double KnifeSeconds = 1.5, SickleSeconds = 2;

    DelayedCall? pause, supportClosing, knifeEnd;

    protected override void OnCreated()
    {
        this.Listen(eEventType.USE_FLY_CUTTER_PROMPT_NOTIFY, data => ShowKnife((UseFlyCutterPromptNotify)data[0]));
        this.Listen(eEventType.SET_PIECE_AGAIN_PROMPT_NOTIFY, _ => Show("ThirdKnife", false));
        this.Listen(eEventType.SET_LIVE_PIECE_PAUSE_NOTIFY, data =>
            CountDown(ref pause, (long)data[0], data.ElementAtOrDefault(1) as string ?? "{0}秒后进入飞刀区间"));
        this.Listen(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, data => CountDown(ref supportClosing, (long)data[0], "支持即将结束{0}"));
        this.Listen(eEventType.GC_GAME_JUDGING_STATE_NOTIFY, data => ShowJudging((GameJudgingStateNotify)data[0]));
        this.Listen(eEventType.SET_PIECE_PAUSE_NOTIFY, _ => EndPause());
        this.Listen(eEventType.GRANDSTAND_CREATE_NEW_LIVE_GAME, _ =>
        {
            supportClosing?.Stop();
            EndPause();
            Show("ThirdKnife", false);
        });
    }

    void ShowKnife(UseFlyCutterPromptNotify knife)
    {
        var (isBlack, isSickle) = (knife.uid == LiveInfo.Game.blackPlayer.id, knife.set_piece_num == SickleMoves);
        notices.Child<Stone>("Thrower").Color = isBlack ? 1 : 2;
        notices.Child<Icon>("Blade").Kind = isSickle ? "sickle" : "knife";
        notices.Say("BladeName", StrUtil.GetStr(isSickle ? "镰刀" : "飞刀"));
        Show("ThrowingKnife", true);
        Show("ThirdKnife", isSickle);
        knifeEnd?.Stop();
        knifeEnd = Delay(isSickle ? SickleSeconds : KnifeSeconds, () => Show("ThrowingKnife", false));
        if (XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySoundOnce(GameResPath.FlyCutAudio);
        if (isSickle && knife.display_3_message == 1)
            IOSChatHallController.Inst.SettleHallDetailInfoData(ChatInfo.OfSystem(StrUtil.GetStr(isBlack ? "黑方已使用镰刀" : "白方已使用镰刀")));
    }

    void ShowJudging(GameJudgingStateNotify state)
    {
        EndPause();
        if (state is { is_judging: true, wait_time_ms: >= 1000 and { } wait } && !LiveInfo.Inst.IsSevenGameMatch)
            Announce("等待判棋中...", wait / 1000);
        else if (state is { is_judging: not true, judged: false })
            Announce(state.display_content is { Length: > 0 } text ? text : "难解局面，比赛继续", UndecidedSeconds);

        void Announce(string text, long seconds)
        {
            ShowPause(StrUtil.GetStr(text));
            pause = Delay(seconds, EndPause);
        }
    }

    /// <param name="end">In Unix seconds.</param>
    void CountDown(ref DelayedCall? running, long end, string format)
    {
        running?.Stop();
        var endTime = World.Time + end - UtilityTools.GetUtcTimeStamp();
        DelayedCall? ticking = null;
        running = ticking = Repeat(0, 1, () =>
        {
            var left = (int)Math.Round(endTime - World.Time);
            if (left is > 0 and < LongestPause)
            {
                ShowPause(StrUtil.GetStr(format, $" {left / 60 % 60:D2}:{left % 60:D2} "));
                return;
            }
            ticking?.Stop();
            Show("KnifePause", false);
        });
    }

    void ShowPause(string text)
    {
        notices.Say("KnifePauseTip", text);
        Show("KnifePause", true);
    }

    void EndPause()
    {
        pause?.Stop();
        Show("KnifePause", false);
    }

    void Show(string name, bool isShown) => notices.Child<Border>(name).IsVisible = isShown;
}
