using Avalonia.Threading;
using Mochuan.Gallery;

namespace Mochuan.Tests.Endurance;

/// <summary>A window for the gallery's samples, with a client's world that is the current one while it is open. There is no service.</summary>
sealed class SampleWindow : IDisposable
{
    readonly Tile tile;
    readonly World.Scope scope;

    public SampleWindow(UILanguage language, Shape shape)
    {
        tile = new Tile("", language, shape, TestFolders.New());
        scope = World.Enter();
        Window = new Window { Width = tile.Size.Width, Height = tile.Size.Height, Content = tile.Stage };
        Window.DrawCoarsely();
        Window.Show();
    }

    public Window Window { get; }

    public Stage Stage => tile.Stage;

    public World World => tile.World;

    /// <summary>The view that the sample has on top; null for a bare control.</summary>
    public StageView? Show(string sample)
    {
        World.Guard(() => Catalogue.Show(sample, pages: []));
        return AppUIManager.Inst.GetForwardUI();
    }

    /// <summary>For a look at the layout alone: painting takes most of a sample's time.</summary>
    public void LayOut()
    {
        Window.Opacity = 0;
        Dispatcher.UIThread.RunJobs();
        Window.UpdateLayout();
    }

    public void Clear()
    {
        AppRoot.Inst.ClearStage();
        // Some samples put a bare control on the stage.
        tile.Stage.Layers.ToList().ForEach(layer => layer.Close());
        World.Step();
    }

    public void Dispose()
    {
        Window.Close();
        scope.Dispose();
        tile.Dispose();
    }
}
