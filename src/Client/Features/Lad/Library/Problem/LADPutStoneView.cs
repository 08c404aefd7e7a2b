namespace Mochuan.Client.Features.Lad;

/// <summary>The taps on the problem screen's board. A move counts at once: there is nothing to confirm.</summary>
public sealed class LADPutStoneView : BoardCheck
{
    const double UntilLifted = 1000;

    Action<int, int>? play;

    public LADPutStoneView(ShareBoard board) : base(board) => Hit += point =>
    {
        SetLastPos(point.row, point.col);
        ConfirmClick();
    };

    public static void PlayStoneSound()
    {
        if (XmlSetting.Inst.m_bSoundPlayer)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
    }

    /// <summary>Hands taps on as column and row from now on; the pointer carries a stone of this colour.</summary>
    public void Take(Action<int, int> tap, StoneColor pointer)
    {
        play = tap;
        Board.HoverColor = (int)pointer;
        LockBoard(0, LockTimeType.TiHuanLCFS);
    }

    /// <summary>Takes no more taps.</summary>
    public void Release()
    {
        play = null;
        Board.HoverColor = 0;
        LockBoard(UntilLifted, LockTimeType.TiHuanLCFS);
    }

    public override void ConfirmClick() => play?.Invoke(lastCol, lastRow);

    public void DrawBan() => Board.DrawBan(lastRow, lastCol);

    public void ShowTry(RefBookRoom study) => LADView.Draw(Board, study, study.GetBoardOpStatus().startRound);
}
