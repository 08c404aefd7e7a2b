using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Controls.Presenters;
using Avalonia.Controls.Primitives;
using Avalonia.Media;
using Avalonia.VisualTree;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Gallery;

/// <summary>The sheet of parts: colours, type and every control with its states.</summary>
public sealed partial class Parts : UserControl
{
    const string SomeIcons = """
        home record ai problems task shop stones knife recorder coach eye chat emoji send friends person
        resign pass count count-force undo draw territory judge skin try hint analysis place admin watchers help
        search settings share notice trophy medal crown coin diamond gift clock hourglass lock camera qr scan
        """;

    static readonly (string Name, string Token)[] Inks =
    [
        ("素宣", "paper"), ("熟宣", "sheet"), ("凹", "well"), ("界", "line"), ("深界", "line-strong"), ("朱砂", "seal"),
        ("焦墨", "ink-1"), ("浓墨", "ink-2"), ("重墨", "ink-3"), ("淡墨", "ink-4"), ("清墨", "ink-5"), ("川蓝", "river"),
    ];

    static readonly string[] Woods = ["Kaya", "Cypress", "Walnut", "Slate", "Paper", "Night"];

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
            Colours.Children.Add(Swatch(Say.Of(name, token.Replace("line-strong", "rule")), token));
        for (var i = 1; i <= 11; i++)
        {
            var avatar = new Picture { Classes = { "avatar" }, Width = 50, Height = 50, Address = $"ui://CommonRes/avatar_{i}" };
            avatar.Classes.Set("member", i == 1);
            Avatars.Children.Add(avatar);
        }
        for (var i = 0; i < Woods.Length; i++)
            Skins.Children.Add(Corner(i + 1, Say.Of(BoardSkin.Numbered(i + 1).Name, Woods[i])));
        foreach (var kind in SomeIcons.Split(' ', '\n'))
            Icons.Children.Add(new Icon { Kind = kind, Size = 28 });
        Loaded += (_, _) =>
        {
            // Only one part can have the real focus.
            foreach (var button in new[] { PrimaryFocused, OtherFocused })
                AdornerLayer.SetAdorner(button, new Border { Classes = { "focus-ring" } });
            Writing.FindDescendantOfType<TextPresenter>()!.ShowCaret();
            foreach (var (control, state) in States)
                ((IPseudoClasses)this.Get<Control>(control).Classes).Add(state);
        };
    }

    /// <summary>Every icon with its name.</summary>
    public static Control IconSheet()
    {
        var sheet = new UniformGrid { Columns = 7, Margin = new(16, 24) };
        foreach (var kind in Icon.Kinds)
        {
            var name = new TextBlock { Text = kind, FontSize = 13, TextAlignment = TextAlignment.Center };
            sheet.Children.Add(new StackPanel { Children = { new Icon { Kind = kind, Size = 40 }, name } });
        }
        return sheet;
    }

    /// <summary>The lower left corner of a real board.</summary>
    static StackPanel Corner(int skin, string name)
    {
        const double Width = 450, Seen = 106;
        var board = new RezovEvBoard { Width = Width };
        board.InitBoard(19, RezovEvBoard.BoardStyle.Rocky, showCoordinate: false);
        board.SetSkin(new() { skin_type = 1, skin_id = skin });
        board.DrawStone(1, 17, 1);
        board.DrawStone(2, 17, 2);
        Canvas.SetBottom(board, 0);
        var cut = new Border { Height = Seen, CornerRadius = new(5), ClipToBounds = true, Child = new Canvas { Children = { board } } };
        var note = new TextBlock { Classes = { "note" }, Text = name };
        return new StackPanel { Spacing = 5, Children = { new Border { Classes = { "card" }, Child = cut }, note } };
    }

    static StackPanel Swatch(string name, string token)
    {
        var colour = (ISolidColorBrush)Avalonia.Application.Current!.FindResource(token)!;
        var text = new TextBlock { Classes = { "note" }, FontSize = 14, HorizontalAlignment = Avalonia.Layout.HorizontalAlignment.Left };
        text.Inlines!.Add(new Run(name) { FontWeight = FontWeight.Bold, Foreground = Brushes.Black });
        text.Inlines.Add(new Run($" #{colour.Color.R:X2}{colour.Color.G:X2}{colour.Color.B:X2}"));
        var edge = new SolidColorBrush(Colors.Black, 0.08);
        var field = new Border { Height = 34, CornerRadius = new(4), Background = colour, BorderThickness = new(1), BorderBrush = edge };
        return new StackPanel { Children = { field, text } };
    }
}
