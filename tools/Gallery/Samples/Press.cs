using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.LogicalTree;
using Mochuan.Client.App;

namespace Mochuan.Gallery;

/// <summary>For a sample of something that only a click opens.</summary>
static class Press
{
    public static void Button(string name) => AppUIManager.Inst.Stage.GetLogicalDescendants().OfType<Button>()
        .First(button => button.Name == name).RaiseEvent(new(Avalonia.Controls.Button.ClickEvent));

    public static void Option(string group, int place)
    {
        var row = AppUIManager.Inst.Stage.GetLogicalDescendants().OfType<UniformGrid>().First(row => row.Name == group);
        var option = (RadioButton)row.Children[place];
        option.IsChecked = true;
        option.RaiseEvent(new(Avalonia.Controls.Button.ClickEvent));
    }
}
