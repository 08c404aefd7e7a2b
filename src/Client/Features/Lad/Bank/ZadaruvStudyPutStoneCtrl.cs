using static Mochuan.Rules.Model.eSiHuoQiPutStoneResult;

namespace Mochuan.Client.Features.Lad;

/// <summary>The judge of study mode, which leaves time to look at the last stone before the outcome is told.</summary>
public sealed partial class ZadaruvStudyPutStoneCtrl(MatrixBoard board) : MartixBoardPutStoneCtrl(board)
{
    protected override bool needConfrimPutStone => XmlSetting.Inst.m_PutStoneConfirmTry;

    /// <summary>Begins to try moves; those of the answer shown so far are the first ones.</summary>
    public void GoToSeeAnswerTryPutStoneStatus() => Board.Room.StartTryInSeeAnswerStatusByHand();

    protected override void PutStoneCheckInStoneList(eSiHuoQiPutStoneResult result)
    {
        if (result == PUTSTONE_NOT_FIND_STONE_IN_BRANCH)
            Answer(false);
        else if (result == PUTSTONE_SUCCESS_FINISHED)
            After(SecondsToReply, () => Answer(true));
        else if (result is not (PUTSTONE_OCCUPIED or TRY_PUTSTONE_SUCCESS))
            After(SecondsToReply, () =>
            {
                ShowMove();
                if (result == PUTSTONE_SUCCESS_WHITE_FINISHED)
                    Answer(true);
                else if (result == PUTSOONE_FAIL_FINISHED)
                    After(SecondsToReply, () => Answer(false));
            });
    }
}
