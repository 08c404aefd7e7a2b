namespace Mochuan.Client.Features.Lad;

/// <summary>Holds the state of study mode by name. The study screen does without: it reads its state from the room and the judge.</summary>
public sealed class ZadaruvStudyFSM
{
    FSM_ZadaruvStudyStatus? state;

    public enum FSM_ZadaruvStudyStatus
    {
        Default,
        PutStone,
        WaitConfirmPutStone,
        TryPutStone,
        TryWaitConfirmPutStone,
        SeeAnswer,
        TrySeeAnswerPutStone,
        TrySeeAnswerWaitConfirmPutStone,
        Retry,
    }

    public void InitFSM() => state = FSM_ZadaruvStudyStatus.Default;

    /// <summary>Null until it has been started.</summary>
    public FSM_ZadaruvStudyStatus? GetCurLoginState() => state;

    /// <summary>Every state can follow every other, once it has been started.</summary>
    public void GoToState(FSM_ZadaruvStudyStatus next)
    {
        Log.Info($"FSM_ZadaruvStudyStatus {(state is null ? "fsm is null" : "GoToState")} : {next}");
        if (state is not null)
            state = next;
    }
}
