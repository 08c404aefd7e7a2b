namespace Mochuan.Client.Features.Lad;

/// <summary>One mode of the problem screen. It brings the screen's foot and takes the taps on the board.</summary>
public abstract class LADPage : Component
{
    public abstract LADstatus Mode { get; }

    protected static LADRoom Room => RoomManage.getLADRoom;

    protected abstract string FootAddress { get; }

    protected LADView View { get; private set; } = null!;

    protected Template Foot { get; private set; } = null!;

    public void Open(LADView view)
    {
        View = view;
        view.Frame.Child<Border>("foot").Child = Foot = Template.Load(FootAddress);
        Bind();
    }

    public abstract void Back();

    protected abstract void Bind();

    /// <summary>Titles the screen, and shows the problem with its task.</summary>
    protected void ShowProblem(string title)
    {
        View.Frame.Say("Title", title);
        View.Frame.Say("TopicLabel", LADView.TopicOf(Room));
        View.Frame.Child<Stone>("sente").Color = (int)Room.GetChessData().board.currStone;
        View.SiHuoTiRefresh();
    }

    /// <summary>Goes to a move of the line shown; before its first move and after its last the user is told.</summary>
    protected void GoToMove(int move)
    {
        if (move < 1 || move > Room.m_editBranch.size)
            Tips.Show(StrUtil.GetStr(move < 1 ? "已经是第一手了" : "已经是最后一手了"), countdownTime: 1.5);
        else
            Room.GotoRound(move + 1);
        View.SiHuoTiRefresh();
    }

    protected static int ShownMove => Room.m_editBranch.viewRound - 1;
}
