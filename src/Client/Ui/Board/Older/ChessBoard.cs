namespace Mochuan.Client.Ui.Board;

/// <summary>The older board for playing. Its confirm button reports on the bus, and its coordinates follow the settings.</summary>
public sealed class ChessBoard : ObjectBoard
{
    public ChessBoard() : base(ObjectBoardKind.Game) => Confirmed += () => Msgs.Inst.Fire(eEventType.Function_ConfirmClick);

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Msgs.Inst.Reg(eEventType.GAME_SETTING_IS_CHANGED, OnSettingChanged);
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Msgs.Inst.UnReg(eEventType.GAME_SETTING_IS_CHANGED, OnSettingChanged);
    }

    void OnSettingChanged(object[] data) => SetCoordinates(XmlSetting.Inst.m_AxisPlayerState);
}
