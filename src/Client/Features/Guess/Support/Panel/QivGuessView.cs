using proto.statistics;

namespace Mochuan.Client.Features.Guess;

/// <summary>The support panel of a fly-cutter game, watched or played.</summary>
public sealed class QivGuessView : SupportPanel
{
    const int GamesOfAMatch = 7;
    const double SecondsUntilRecords = 2;

    DelayedCall? countdown;

    public static bool IsShow => WindowManger.Inst.Find<QivGuessView>() is not null;

    public override long Limit => Data.single_max_money;

    protected override int ShortListLength => 4;

    public override void Send(StoneColor side, StakeDraft stake) => GuessFormController.Inst.SendBetResult(Stage, side, stake);

    public void ShowMatches(List<MultiGameMatchInfo> matches)
    {
        Root.Child<PagedList>("HistoryRecordList").ShowRows(matches, "ui://QivGuess/MatchRow", ShowMatch);
        ShowList(Matches);
    }

    protected override void Request() => LiveSupportCommand.MIT_BET_INFO_REQUEST(Stage);

    protected override void TellOfNewStage() => Tips.Show(StrUtil.GetStr(Data.CurrentStage == GuessData.OutOfStage ? "支持已结束" : "区间切换"));

    protected override void BindSheet(Template root)
    {
        base.BindSheet(root);
        root.OnClick("historyRecordBtn", RequestMatches);
        this.Listen(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, data => CountDown((long)data[0]));
        this.Listen(eEventType.GRANDSTAND_FGUI_LIVE_RESULT, _ => Delay(SecondsUntilRecords, RequestHistoryRecord));
    }

    protected override void InitSelf()
    {
        base.InitSelf();
        Root.Child<Button>("historyRecordBtn").IsVisible = Data.IsSevenGameMatch;
    }

    static void ShowMatch(Template row, MultiGameMatchInfo match)
    {
        row.Say("Num", StrUtil.GetStr("第{0}场", match.match_num ?? 0));
        row.Say("Score", string.Join(':', match.player.Take(2).Select(player => player.win_game_num ?? 0)));
        var games = row.Child<StackPanel>("Games").Children;
        games.Clear();
        games.AddRange((match.history_winner_color ?? "").Take(GamesOfAMatch).DefaultIfEmpty().Select(Control (winner) =>
            winner is '1' or '2' ? new Stone { Color = winner - '0', Radius = 14 } : new Icon { Kind = "hourglass", Size = 28 }));
    }

    async void RequestMatches()
    {
        var room = Data.guesstype == GuessData.WatchedGame ? RoomManage.getLiveRoom.Key : GameSvrMgr.Inst.GetRoomKey();
        if (await LiveSupportCommand.GetSupportHistoryRecordReq(this, room) is { Reply: { } reply })
            ShowMatches(reply.match_info);
    }

    void CountDown(long seconds)
    {
        countdown?.Stop();
        var tips = Root.Child<IconText>("countDownTips");
        (tips.IsVisible, tips.Text) = (seconds > 0, StrUtil.GetStr("支持即将结束{0}", StrUtil.GetStr("{0}s", seconds)));
        if (seconds > 0)
            countdown = Delay(1, () => CountDown(seconds - 1));
    }
}
