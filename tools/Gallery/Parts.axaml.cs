using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Input;
using Avalonia.Media;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>The sheet of parts: colours, type and every control with its states.</summary>
public sealed partial class Parts : UserControl
{
    static readonly (string Name, string Token)[] Inks =
    [
        ("素宣", "paper"), ("熟宣", "sheet"), ("凹", "well"), ("界", "line"), ("深界", "line-strong"), ("朱砂", "seal"),
        ("焦墨", "ink-1"), ("浓墨", "ink-2"), ("重墨", "ink-3"), ("淡墨", "ink-4"), ("清墨", "ink-5"), ("川蓝", "river"),
    ];

    static readonly (string Control, string State)[] States =
    [
        ("PrimaryHovered", ":pointerover"), ("PrimaryPressed", ":pressed"), ("OtherHovered", ":pointerover"),
        ("OtherPressed", ":pressed"), ("CardHovered", ":pointerover"), ("Writing", ":focus"),
    ];

    public Parts()
    {
        InitializeComponent();
        Client.Ui.Template.Translate(this);
        foreach (var (name, token) in Inks)
            Colours.Children.Add(Swatch(name, (ISolidColorBrush)Avalonia.Application.Current!.FindResource(token)!));
        for (var i = 1; i <= 11; i++)
        {
            var avatar = new Picture { Classes = { "avatar" }, Width = 50, Height = 50, Address = $"ui://CommonRes/avatar_{i}" };
            avatar.Classes.Set("member", i == 1);
            Avatars.Children.Add(avatar);
        }
        foreach (var kind in Icon.Kinds)
            Icons.Children.Add(new Icon { Kind = kind, Size = 28 });
        Loaded += (_, _) =>
        {
            PrimaryFocused.Focus(NavigationMethod.Tab);
            foreach (var (control, state) in States)
                ((IPseudoClasses)this.Get<Control>(control).Classes).Add(state);
        };
    }

    static StackPanel Swatch(string name, ISolidColorBrush colour)
    {
        var text = new TextBlock { Classes = { "note" }, HorizontalAlignment = Avalonia.Layout.HorizontalAlignment.Left };
        text.Inlines!.Add(new Run(name) { FontWeight = FontWeight.Bold, Foreground = Brushes.Black });
        text.Inlines.Add(new Run($" #{colour.Color.R:X2}{colour.Color.G:X2}{colour.Color.B:X2}"));
        var field = new Border { Height = 34, CornerRadius = new(4), Background = colour, BorderThickness = new(1), BorderBrush = new SolidColorBrush(Colors.Black, 0.08) };
        return new StackPanel { Children = { field, text } };
    }
}
