using Avalonia.Controls;

namespace Mochuan.Client.Features.Play;

/// <summary>The moment in which a game is over: who has won, before the result's own screen.</summary>
public sealed partial class QivGameView
{
    const double ResultSeconds = 1.2;

    readonly List<Action> afterEnd = [];
    Control mask = null!;
    Pages winColor = null!;
    bool hasEnded;

    public void WaitWinnerEndVideosThen(StoneColor winner, Action then)
    {
        afterEnd.Add(then);
        if (hasEnded)
        {
            End();
            return;
        }
        winColor.Page = winner is StoneColor.SC_BLACK or StoneColor.SC_WHITE ? (int)winner : 0;
        if (mask.IsVisible)
            return;
        mask.IsVisible = true;
        Delay(ResultSeconds, End);
    }

    void BindEnd(Template root)
    {
        mask = root.Child<Panel>("videoClose");
        winColor = root.Pages("winColor");
        root.OnClick("videoClose", End);
    }

    /// <summary>Goes on once, whether the time has passed or the user has tapped.</summary>
    void End()
    {
        hasEnded = true;
        mask.IsVisible = false;
        var waiting = afterEnd.ToList();
        afterEnd.Clear();
        waiting.ForEach(then => then());
    }
}
