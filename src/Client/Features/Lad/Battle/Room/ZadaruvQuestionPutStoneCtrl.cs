using static Mochuan.Rules.Model.eSiHuoQiPutStoneResult;

namespace Mochuan.Client.Features.Lad;

/// <summary>The judge of a battle, where every moment counts: an outcome is told as soon as it can be seen.</summary>
public sealed class ZadaruvQuestionPutStoneCtrl(MatrixBoard board) : MartixBoardPutStoneCtrl(board)
{
    protected override bool needConfrimPutStone => Board.Room.BoardSize switch
    {
        19 => XmlSetting.Inst.m_PutStoneConfirmPlayer,
        13 => XmlSetting.Inst.m_PutStoneConfirmPlayer13,
        9 => XmlSetting.Inst.m_PutStoneConfirmPlayer9,
        _ => false,
    };

    protected override void PutStoneCheckInStoneList(eSiHuoQiPutStoneResult result)
    {
        if (result is PUTSTONE_SUCCESS_FINISHED or PUTSTONE_NOT_FIND_STONE_IN_BRANCH)
            Answer(result == PUTSTONE_SUCCESS_FINISHED);
        else if (result != PUTSTONE_OCCUPIED)
            After(SecondsToReply, () =>
            {
                ShowMove();
                if (result != PUTSTONE_SUCCESS_GO_NEXT_ROUND)
                    Answer(result == PUTSTONE_SUCCESS_WHITE_FINISHED);
            });
    }
}
