namespace Mochuan.Client.Features.Play;

/// <summary>The behaviour of the play screen: the user's own game on the game server.</summary>
public sealed partial class QivGameController(IQivGameView view) : Component
{
    /// <summary>The controller of the play screen while it is open.</summary>
    public static QivGameController? Instance => World.Current.Single<Open>().Controller;

    /// <summary>For the first moves the opponent stays unknown; 0 when he does not.</summary>
    public int HideUserRound => 0;

    // The menu

    public void ResignBtnClick() { }

    public void CountBtnClick() { }

    public void ForceCountBtnClick() { }

    public void AIJudgeBtnClick() { }

    public void RetractBtnClick() { }

    public void DrawBtnClick() { }

    public void SkipOneHandBtnClick() { }

    /// <summary>Judges the position, or takes the judgement away again.</summary>
    public void OnClickTrend() { }

    public void BlockChatClick() { }

    public void OnClickAvatar(PlayerSide side) { }

    public void SetClickHanlder() { }

    // The pad for a stone that waits to be confirmed

    /// <param name="type">1 up, 2 down, 3 left, 4 right.</param>
    public void MovePutStone(int type) { }

    /// <summary>Plays the stone; false when it may not lie there or there is none.</summary>
    public bool ConfirmPutStone() => false;

    public void CancelPutStone() { }

    // Trying moves, and looking back

    public void OnClickTry() { }

    public void OnClickEndTry() { }

    public void StopAiStudy() { }

    public void OneStepBackward() { }

    public void OneStepForward() { }

    public void SpeedUpBackward() { }

    public void SpeedUpForward() { }

    protected override void OnStarted() => view.HidePosJudegementStr();

    protected override void OnEnabled() => World.Single<Open>().Controller = this;

    protected override void OnDisabled() => World.Single<Open>().Controller = null;

    sealed class Open
    {
        public QivGameController? Controller { get; set; }
    }
}
