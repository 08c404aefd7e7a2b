namespace Mochuan.Client.Features.Play;

/// <summary>Both clocks, what is heard of them, and cut links.</summary>
public sealed partial class QivGameController
{
    const int SecondsUntilTheNotice = 5, SecondsUntilTheTip = 10, LastSeconds = 9;

    /// <summary>Shorter cuts are not worth a word.</summary>
    const int SecondsWorthATip = 3;

    static readonly Dictionary<int, string> PeriodSounds = new()
    {
        [3] = GameResPath.StartCountdown,
        [2] = GameResPath.Left2Countdown,
        [1] = GameResPath.LastCountdown,
    };

    /// <summary>What was said last: periods left to each colour, and the second.</summary>
    readonly Dictionary<StoneColor, int> announcedPeriods = [];
    int announcedSecond;
    bool showOnceSystemTip, showOncePutStoneTip;
    double selfRemainofflineTime;

    /// <summary>The nearest whole second; a half goes to the even one.</summary>
    public static int CeilToInt(double value) => (int)Math.Round(value, MidpointRounding.ToEven);

    /// <summary>The opponent's link is cut.</summary>
    public void OnPlayerOfflineStatus(StoneColor color) => ShowOnline(color);

    public void OnPlayerOnlineStatus(StoneColor color) => ShowOnline(color);

    /// <summary>The game goes on after the user's own link was cut.</summary>
    public void OnSelfReconnect()
    {
        view.OnWhoIsOnLine(PlayerSide.Own);
        if (Data.Clock(GetSelfColor) is { } own && Math.Abs(selfRemainofflineTime - own.RemainingOfflineTime) > SecondsWorthATip)
            SetChatData(StrUtil.GetStr("重连成功，再掉线{0}秒将判负", CeilToInt(own.RemainingOfflineTime)));
    }

    void OnSelfOffline(object[] data)
    {
        Data.timerIsActive = false;
        selfRemainofflineTime = Data.Clock(GetSelfColor)?.RemainingOfflineTime ?? 0;
        view.OnWhoIsOffLine(PlayerSide.Own);
    }

    static void OnQGWReconnectSuccess(object[] data) => GameSvrCommand.Inst.ReconnectGameEnvRequest();

    void ForgetAnnouncements()
    {
        announcedPeriods.Clear();
        announcedSecond = 0;
        showOnceSystemTip = showOncePutStoneTip = true;
    }

    static PlayerSide SideOf(StoneColor color) =>
        color == GetSelfColor || (GetSelfColor == StoneColor.SC_NONE && color == StoneColor.SC_WHITE) ? PlayerSide.Own : PlayerSide.Opponent;

    void ShowOnline(StoneColor color)
    {
        if (Data.Clock(color) is not { } clock)
            return;
        if (clock.offline)
            view.OnWhoIsOffLine(SideOf(color));
        else
            view.OnWhoIsOnLine(SideOf(color));
    }

    void ShowTimer()
    {
        view.SetTimeBj(IsGameEnd ? PlayerSide.None : SideOf(GetCurColor));
        foreach (var color in (StoneColor[])[StoneColor.SC_BLACK, StoneColor.SC_WHITE])
        {
            var clock = Data.Clock(color)!;
            var main = CeilToInt(clock.JuShi);
            var seconds = FirstMoveSeconds(color) ?? (main > 0 ? main : CeilToInt(clock.DuMiao));
            view.SetThisTurnRoundInfo(SideOf(color), $"{seconds / 60:D2}:{seconds % 60:D2}", PeriodText(clock));
            if (clock.offline && SideOf(color) == PlayerSide.Opponent)
                view.SetRightOffLineTime((int)clock.RemainingOfflineTime);
        }
        if (IsGameEnd || Data.Clock(GetCurColor) is not { } running)
            return;
        ShowFirstMoveTip();
        if (FirstMoveSeconds(GetCurColor) is { } first)
            CountDown(first);
        else if (CeilToInt(running.JuShi) == 0)
        {
            AnnouncePeriods(running.DuMiaoCiShu);
            CountDown(CeilToInt(running.DuMiao));
        }
    }

    /// <summary>What is left for the first move of a colour, where the rule limits it; nothing otherwise.</summary>
    static int? FirstMoveSeconds(StoneColor color) =>
        Rule.firstStoneTimeout > 0 && CurRoundNumInt <= 1 && color == GetCurColor && Data.Clock(color) is { } clock
            ? Math.Max(0, Rule.firstStoneTimeout - CeilToInt(clock.JuShiBase - clock.JuShi))
            : null;

    static string PeriodText(PlayerClock clock) => Rule.additionRuleType == AdditionalRuleType.EN_ADDI_JIAMIAO
        ? StrUtil.GetStr("{0}s加秒", (int)clock.DuMiaoBase)
        : StrUtil.GetStr("{0}次{1}s", clock.DuMiaoCiShu, (int)clock.DuMiaoBase);

    void ShowFirstMoveTip()
    {
        if (!IsMyTurn || FirstMoveSeconds(GetCurColor) is not { } left)
            return;
        var used = Rule.firstStoneTimeout - left;
        if (showOnceSystemTip && used >= SecondsUntilTheNotice && Data.invalid_game_desc.Length > 0)
        {
            showOnceSystemTip = false;
            SetChatData(Data.invalid_game_desc);
        }
        if (!showOncePutStoneTip || used < SecondsUntilTheTip)
            return;
        showOncePutStoneTip = false;
        Tips.Show(Data.first_stone_tips.Length > 0 ? Data.first_stone_tips : StrUtil.GetStr("第一手 请在{0}秒内落子", Rule.firstStoneTimeout));
    }

    /// <summary>The last periods are heard once each, however often the clock is drawn.</summary>
    void AnnouncePeriods(int left)
    {
        if (announcedPeriods.GetValueOrDefault(GetCurColor) == left)
            return;
        announcedPeriods[GetCurColor] = left;
        if (Setting.m_bSoundPlayer && PeriodSounds.TryGetValue(left, out var sound))
            ShareSounds.Inst.PlaySound(sound);
    }

    /// <summary>The last seconds stand on the last stone, and each is heard once.</summary>
    void CountDown(int second)
    {
        if (Setting.m_bPieceCount && second <= LastSeconds)
            view.SetLastDumiao(second);
        // A new period has begun: only a redraw takes the last digit of the old one off the stone.
        if (second > LastSeconds && announcedSecond <= LastSeconds)
            NeedReRefreshBoard = true;
        if (Setting.m_bSoundPlayer && announcedSecond != second && second is > 0 and <= LastSeconds)
            ShareSounds.Inst.PlaySound(GameResPath.CountSoundRes(second));
        announcedSecond = second;
    }
}
