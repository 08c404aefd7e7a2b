using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Media;
using Mochuan.Client.App;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>Every drawing with its name.</summary>
static class ArtSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["art-common"] = () => Show(address => address.StartsWith("ui://CommonRes/")),
        ["art-features"] = () => Show(address => !address.StartsWith("ui://CommonRes/")),
    };

    static void Show(Func<string, bool> isWanted)
    {
        var sheet = new UniformGrid { Columns = 8, Margin = new(16, 24) };
        foreach (var address in Art.Addresses.Where(isWanted))
        {
            var name = new TextBlock { Text = address.Split('/')[^1], FontSize = 11, TextAlignment = TextAlignment.Center, TextWrapping = TextWrapping.Wrap };
            sheet.Children.Add(new StackPanel { Children = { new Picture { Address = address, Width = 68, Height = 68 }, name } });
        }
        AppUIManager.Inst.Stage.Show(new ScrollViewer { Content = sheet }, WindowLevel.Scene);
    }
}
