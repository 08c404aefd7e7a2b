using Mochuan.Client.Features.FlyCutter;
using proto.game;

namespace Mochuan.Client.Features.Live;

/// <summary>Announces the knives and pauses of a watched game. A broadcast names the ends of its pauses in Unix seconds.</summary>
sealed class LiveKnifeNotices(Template notices) : KnifeNotices(notices)
{
    const string KnivesComeIn = "{0}秒后进入飞刀区间";

    protected override void OnCreated()
    {
        this.Listen(eEventType.USE_FLY_CUTTER_PROMPT_NOTIFY, data =>
        {
            var knife = (UseFlyCutterPromptNotify)data[0];
            ShowKnife(knife, isBlack: knife.uid == LiveInfo.Game.blackPlayer.id, XmlSetting.Inst.m_bSoundWatch);
        });
        this.Listen(eEventType.SET_PIECE_AGAIN_PROMPT_NOTIFY, _ => HideTips());
        this.Listen(eEventType.SET_LIVE_PIECE_PAUSE_NOTIFY, data =>
            CountDownPause(SecondsUntil(data[0]), data.ElementAtOrDefault(1) is string text ? WithMinutes(text) : UntilTheKnives));
        this.Listen(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, data => CountDownSupport((long)data[0], WithMinutes("支持即将结束{0}")));
        this.Listen(eEventType.GC_GAME_JUDGING_STATE_NOTIFY, data => ShowJudging((GameJudgingStateNotify)data[0], !LiveInfo.Inst.IsSevenGameMatch));
        this.Listen(eEventType.SET_PIECE_PAUSE_NOTIFY, _ => EndPause());
        this.Listen(eEventType.GRANDSTAND_CREATE_NEW_LIVE_GAME, _ => Clear());
    }

    static double SecondsUntil(object end) => (long)end - UtilityTools.GetUtcTimeStamp();

    static string UntilTheKnives(int left) => left < 60 ? StrUtil.GetStr(KnivesComeIn, left) : WithMinutes(KnivesComeIn)(left);

    static Func<int, string> WithMinutes(string format) => left => StrUtil.GetStr(format, $" {left / 60 % 60:D2}:{left % 60:D2} ");
}
