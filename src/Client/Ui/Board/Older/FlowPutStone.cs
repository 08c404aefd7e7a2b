namespace Mochuan.Client.Ui.Board;

/// <summary>The button that floats over a waiting stone and confirms it. Over a forbidden point it shows a cross and does nothing.</summary>
public sealed class FlowPutStone : Button
{
    const double Side = 64, Above = 85, Aside = 20;

    bool canPut;

    public FlowPutStone(Action confirm)
    {
        Name = "ConfirmBtn";
        Width = Height = MinWidth = MinHeight = Side;
        Padding = default;
        Click += (_, _) =>
        {
            if (canPut)
                confirm();
        };
    }

    protected override Type StyleKeyOverride => typeof(Button);

    /// <param name="canPut">Whether a stone may be put on the point.</param>
    /// <param name="inwards">1 on the first column, -1 on the last, otherwise 0.</param>
    public void Show(bool canPut, int inwards)
    {
        this.canPut = canPut;
        Classes.Set("primary", canPut);
        Content = new Icon { Kind = canPut ? "check" : "close" };
        RenderTransform = new TranslateTransform(inwards * Aside, -Above);
    }
}
