namespace Mochuan.Client.Ui;

/// <summary>Adds a dot to a text every second, and begins again after three.</summary>
public sealed class WaitingText(TextBlock text, string beginStr) : Component
{
    int seconds;

    protected override void OnCreated()
    {
        text.Text = beginStr;
        Repeat(1, 1, () => text.Text = beginStr + new string('.', ++seconds % 4));
    }
}
