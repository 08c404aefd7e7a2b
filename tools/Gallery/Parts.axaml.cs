using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Markup.Xaml;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>The sheet of parts: every control with its states.</summary>
public sealed partial class Parts : UserControl
{
    public Parts()
    {
        AvaloniaXamlLoader.Load(this);
        foreach (var (name, state) in new[]
        {
            ("PrimaryHovered", ":pointerover"), ("PrimaryPressed", ":pressed"),
            ("OtherHovered", ":pointerover"), ("OtherPressed", ":pressed"),
            ("CardHovered", ":pointerover"), ("Writing", ":focus"),
        })
            ((IPseudoClasses)this.Get<Control>(name).Classes).Add(state);
        foreach (var kind in Icon.Kinds)
            this.Get<WrapPanel>("Icons").Children.Add(new Icon { Kind = kind, Size = 28 });
        Loaded += (_, _) => this.Get<Button>("PrimaryFocused").Focus(NavigationMethod.Tab);
    }
}
