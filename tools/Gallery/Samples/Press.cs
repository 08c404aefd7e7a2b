using Avalonia.Controls;
using Avalonia.LogicalTree;
using Mochuan.Client.App;

namespace Mochuan.Gallery;

/// <summary>For a sample of something that only a click opens.</summary>
static class Press
{
    public static void Button(string name) => AppUIManager.Inst.Stage.GetLogicalDescendants().OfType<Button>()
        .First(button => button.Name == name).RaiseEvent(new(Avalonia.Controls.Button.ClickEvent));
}
