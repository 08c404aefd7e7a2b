namespace Mochuan.Client.Features.Guess;

/// <summary>The bar between two players that shows how the coins are split, and opens the panel. Follows the game from stage to stage.</summary>
/// <param name="leftSide">The colour of the player on the left.</param>
public sealed class SupportBar(Template bar, Func<StoneColor> leftSide) : Component
{
    const double SecondsBetweenRatios = 5;

    /// <summary>Null until the game has been looked at.</summary>
    (int Moves, int Stage, bool IsOver)? seen;

    static GuessData Data => GuessData.Inst;

    public bool IsOffered
    {
        get => bar.IsVisible;
        set => bar.IsVisible = value;
    }

    public void Open()
    {
        if (!IsOffered)
            return;
        Msgs.Inst.Fire(eEventType.LIVE_TELROOM_CHATWINDOW_CHANGE_STATE_EMOTIONGRID, false);
        AppUIManager.Inst.OpenFGUIByWindow(Data.IsLeagcySupport ? new GuessPanel() : new QivGuessView());
    }

    protected override void OnCreated()
    {
        bar.OnClick("LiveGuess", Open);
        this.Listen(eEventType.GUESS_RESTART, _ => seen = null);
        this.Listen(eEventType.LiveScene_UpdateLiveSupportGuessRatioDisplayStatus, data => Show((RealTimeSupportRation)data[0]));
        // The transit server pushes no totals.
        Repeat(SecondsBetweenRatios, SecondsBetweenRatios, () =>
        {
            if (IsOffered && Data is { IsLeagcySupport: true, IsOver: false, CurrentStage: not GuessData.OutOfStage })
                RequestBetRatioInfo();
        });
    }

    /// <summary>Looks once a frame is over, when all the moves of a room that was just entered are on the board.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsOffered || (seen?.Moves, seen?.IsOver) == (Data.NumOfHand, Data.IsOver))
            return;
        var before = seen;
        seen = (Data.NumOfHand, Data.CurrentStage, Data.IsOver);
        if (before?.Stage == Data.CurrentStage)
        {
            Msgs.Inst.Send(WEventType.UpdateRound);
            return;
        }
        Msgs.Inst.Fire(eEventType.SHOW_FLY_CUT_COUNTDOWN_PAUSE, 0L);
        Msgs.Inst.Send(before is null ? WEventType.ReStart : WEventType.UpdateRange);
        Data.TellOf(Data.infos[Data.NearestStage]);
        RequestBetRatioInfo();
    }

    static void RequestBetRatioInfo()
    {
        if (Data.IsLeagcySupport)
            GuessPanelController.Inst.UpdateBetRatio(Data.NearestStage);
        else
            LiveSupportCommand.MIT_BET_INFO_REQUEST(Data.NearestStage);
    }

    void Show(RealTimeSupportRation ratio)
    {
        var shares = bar.Child<ProgressBar>("guessleft");
        shares.Value = StakeSums.Percent(ratio.WhiteMoney, ratio.WhiteMoney + ratio.BlackMoney);
        bar.Pages("BlackIsLeft").Page = leftSide() == StoneColor.SC_BLACK ? 1 : 0;
        bar.Pages("Backed").Page = ratio.StoneColor is not (StoneColor.SC_BLACK or StoneColor.SC_WHITE) ? 0 : ratio.StoneColor == leftSide() ? 1 : 2;
    }
}
