namespace Mochuan.Client.App;

/// <summary>Tells the bus when the window around the stage turns tall, ordinary or wide.</summary>
public sealed class FGUIScreenAdapter : SingletonMono<FGUIScreenAdapter>
{
    public enum ScreenRatio
    {
        R16_9 = 0,
        R2_1 = 1,
        R3_4 = 2,
        R4_3 = 3,
    }

    public ScreenRatio CurUIRatio { get; private set; }

    protected override void OnCreated()
    {
        var stage = AppUIManager.Inst.Stage;
        stage.SizeChanged += (_, change) => Take(change.NewSize);
        Take(stage.Bounds.Size);
    }

    void Take(Size size)
    {
        var before = CurUIRatio;
        CurUIRatio = (size.Height / size.Width) switch
        {
            < 1 => ScreenRatio.R4_3,
            < 2 => ScreenRatio.R16_9,
            >= 2 => ScreenRatio.R2_1,
            double.NaN => before,
        };
        if (CurUIRatio != before)
            Msgs.Inst.Fire(eEventType.FGUI_UI_SCREEN_RATIO_CHANGED, CurUIRatio);
    }
}
