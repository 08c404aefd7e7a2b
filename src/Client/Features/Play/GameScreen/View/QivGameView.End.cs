namespace Mochuan.Client.Features.Play;

/// <summary>The moment in which a game is over: who has won, before the result's own screen.</summary>
public sealed partial class QivGameView
{
    const double ResultSeconds = 1.2;

    readonly List<Action> afterEnd = [];
    Control mask = null!;
    Pages winColor = null!;
    EndVideoOverlay? overlay;
    bool hasEnded;

    /// <summary>Shows who has won, and then goes on.</summary>
    public void WaitWinnerEndVideosThen(StoneColor winner, Action then, EndVideos? videos = null)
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
        if (videos is null)
            Delay(ResultSeconds, End);
        else
            overlay = new SceneObject(Object).Add(new EndVideoOverlay(Root, videos, End));
    }

    void BindEnd(Template root)
    {
        mask = root.Child<Panel>("videoClose");
        winColor = root.Pages("winColor");
        root.OnClick("skipVideo", End);
        root.OnClick("videoClose", () =>
        {
            if (overlay is null)
                End();
        });
    }

    /// <summary>Goes on once, whether the time has passed or the user has tapped.</summary>
    void End()
    {
        hasEnded = true;
        overlay?.Object.Destroy();
        mask.IsVisible = false;
        var waiting = afterEnd.ToList();
        afterEnd.Clear();
        waiting.ForEach(then => then());
    }
}
