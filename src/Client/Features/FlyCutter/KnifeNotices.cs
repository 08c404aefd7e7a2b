using Mochuan.Client.Features.Chat;
using proto.game;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>What is announced over a board, played or watched: a thrown knife, and the countdowns of pauses.</summary>
public class KnifeNotices(Template notices) : Component
{
    public const int SickleMoves = 3;

    const int LongestPause = 7200, UndecidedSeconds = 3;
    const double KnifeSeconds = 1.5, SickleSeconds = 2;

    DelayedCall? pause, supportClosing, knifeEnd;

    /// <summary>A pause is on show.</summary>
    public bool IsPaused => notices.Child<Border>("KnifePause").IsVisible;

    public void ShowKnife(UseFlyCutterPromptNotify knife, bool isBlack, bool hasSound)
    {
        if (Guess.QivGuessView.IsShow)
            return;
        var isSickle = knife.set_piece_num == SickleMoves;
        notices.Child<Stone>("Thrower").Color = isBlack ? 1 : 2;
        notices.Child<Icon>("Blade").Kind = isSickle ? "sickle" : "knife";
        notices.Say("BladeName", StrUtil.GetStr(isSickle ? "镰刀" : "飞刀"));
        Show("ThrowingKnife", true);
        Show("ThirdKnife", isSickle);
        Run(Flight.OfBlade(notices.Child<Icon>("Blade")));
        knifeEnd?.Stop();
        knifeEnd = Delay(isSickle ? SickleSeconds : KnifeSeconds, () => Show("ThrowingKnife", false));
        if (hasSound)
            ShareSounds.Inst.PlaySoundOnce(GameResPath.FlyCutAudio);
        if (isSickle && knife.display_3_message == 1)
            IOSChatHallController.Inst.SettleHallDetailInfoData(ChatInfo.OfSystem(StrUtil.GetStr(isBlack ? "黑方已使用镰刀" : "白方已使用镰刀")));
    }

    public void SetAdvanceFlyCutTip(string text)
    {
        notices.Say("AdvanceFlyCutTip", text);
        Show("AdvanceFlyCut", true);
    }

    public void HideTips()
    {
        Show("ThirdKnife", false);
        Show("AdvanceFlyCut", false);
    }

    public void ShowJudging(GameJudgingStateNotify state, bool showsWait)
    {
        EndPause();
        if (state is { is_judging: true, wait_time_ms: >= 1000 and { } wait } && showsWait)
            Announce("等待判棋中...", wait / 1000);
        else if (state is { is_judging: not true, judged: false })
            Announce(StringHelper.Either(state.display_content, "难解局面，比赛继续"), UndecidedSeconds);

        void Announce(string text, long seconds)
        {
            ShowPause(StrUtil.GetStr(text));
            pause = Delay(seconds, EndPause);
        }
    }

    /// <param name="text">What to say with so many seconds left.</param>
    public void CountDownPause(double seconds, Func<int, string> text) => CountDown(ref pause, seconds, text);

    /// <summary>No seconds end a countdown that is running, and leave any other pause on show.</summary>
    public void CountDownSupport(double seconds, Func<int, string> text)
    {
        if (seconds > 0)
            CountDown(ref supportClosing, seconds, text);
        else if (supportClosing is { IsOver: false })
        {
            supportClosing.Stop();
            Show("KnifePause", false);
        }
    }

    public void EndPause()
    {
        pause?.Stop();
        Show("KnifePause", false);
    }

    /// <summary>Another game begins.</summary>
    public void Clear()
    {
        supportClosing?.Stop();
        EndPause();
        HideTips();
    }

    void CountDown(ref DelayedCall? running, double seconds, Func<int, string> text)
    {
        running?.Stop();
        var endTime = World.Time + seconds;
        DelayedCall? ticking = null;
        running = ticking = Repeat(0, 1, () =>
        {
            var left = (int)Math.Round(endTime - World.Time);
            if (left is > 0 and < LongestPause)
            {
                ShowPause(text(left));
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

    void Show(string name, bool isShown) => notices.Child<Border>(name).IsVisible = isShown;
}
