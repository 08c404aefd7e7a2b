using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>Another user's request for a solution, opened from its link: the user plays a line for both sides and sends it.</summary>
public sealed class LADProposal(LADMake request, LdPlayerUser? asker) : LADPage
{
    public override LADstatus Mode => LADstatus.PhotoDiscern;

    protected override string FootAddress => "ui://LADLibrary/Proposal";

    public override void Back() => LADListView.Open(LADListstatus.LadList);

    protected override void Bind()
    {
        Foot.OnClick("CancelBtn", () =>
        {
            Room.EditRetract();
            Refresh();
        });
        Foot.OnClick("SendBtn", Send);
        ShowProblem(StrUtil.GetStr("{0}的求解", asker?.nickname ?? ""));
        Refresh();
    }

    void AddMove(int x, int y)
    {
        if (!Room.EditPutStone(x, y))
        {
            View.PutStone.DrawBan();
            return;
        }
        LADPutStoneView.PlayStoneSound();
        Refresh();
    }

    void Refresh()
    {
        View.SiHuoTiRefresh();
        View.PutStone.Take(AddMove, Room.GetChessData().board.currStone);
        Foot.Child<Panel>("actions").IsEnabled = !Room.m_editBranch.empty;
    }

    async void Send()
    {
        if (await LADCommands.RSAnswerOneQuestionReq(this, Room, (int)request.type, (int)request.item_id) is not { Code: 0 })
            return;
        Back();
        Tips.Show(StrUtil.GetStr("解答已提交"));
    }
}
