namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The seconds that an alert, a toast or a ring has left.</summary>
static class Countdown
{
    public static DelayedCall CountDown(this Component owner, TextBlock text, double seconds)
    {
        text.IsVisible = true;
        Show(seconds);
        return owner.Repeat(1, 1, () => Show(--seconds));

        void Show(double left) => text.Text = StrUtil.GetStr("{0}s", Math.Round(left, 2));
    }
}
