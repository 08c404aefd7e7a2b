using static Mochuan.Client.Features.Lad.eSiHuoQiPutStoneResult;

namespace Mochuan.Client.Features.Lad;

/// <summary>The judge of study mode, which leaves time to look at the last stone before the outcome is told.</summary>
public sealed class ZadaruvStudyPutStoneCtrl(MatrixBoard board) : MartixBoardPutStoneCtrl(board)
{
    protected override bool needConfrimPutStone => XmlSetting.Inst.m_PutStoneConfirmTry;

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
