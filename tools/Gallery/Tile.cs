using Avalonia;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Runtime;

namespace Mochuan.Gallery;

/// <summary>One entry of the catalogue on a stage of its own, in a client's world with its own language and windows.</summary>
sealed class Tile : IDisposable
{
    readonly string name;

    public Tile(string name, UILanguage language, Shape shape, string folder)
    {
        this.name = name;
        Language = language;
        Title = $"{name.Replace('/', '-')}.{language}.{shape}";
        Size = shape switch
        {
            Shape.Tall => new(720, 1440),
            Shape.Wide => new(2560, 1440),
            _ => new(1366, 700),
        };
        World = AppRoot.NewWorld(folder, folder);
        World.Preferences.SetText(LanguageLoader.Preference, $"{language:D}");
        using var scope = World.Enter();
        AppUIManager.Inst.Stage = Stage = new Stage();
        Stage.BackKey += StackEixtUIManger.Inst.DealHandler;
    }

    /// <summary>Also the name of its picture file.</summary>
    public string Title { get; }

    public UILanguage Language { get; }

    /// <summary>That of the window which the stage fills.</summary>
    public Size Size { get; }

    public World World { get; }

    public Stage Stage { get; }

    /// <summary>Shows the entry. No frame passes: a controller that starts would replace the made-up data.</summary>
    /// <param name="pages">For a template: "JudgeCtrl=1" and the like.</param>
    public void Open(IEnumerable<string> pages)
    {
        using var scope = World.Enter();
        World.Guard(() => Catalogue.Show(name, pages));
    }

    public void Dispose() => World.Dispose();
}
