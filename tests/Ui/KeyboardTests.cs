using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Mochuan.Client.Ui;

namespace Mochuan.Tests.Ui;

public sealed class KeyboardTests : StageFixture
{
    /// <summary>The name of what wears the focus ring.</summary>
    string? Marked => Visible<Control>().SingleOrDefault(part => part.Classes.Contains(":focus-visible"))?.Name;

    [AvaloniaFact]
    public void The_ring_stays_on_something_usable_whatever_opens_closes_or_vanishes()
    {
        stage.Show(Column("one", "two", "three"), WindowLevel.Scene);
        Press(PhysicalKey.Tab);
        Press(PhysicalKey.ArrowDown);
        Assert.Equal("two", Marked);

        var page = stage.Show(Column("back", "more"), WindowLevel.Normal, modal: true);
        Assert.Equal("back", Marked);
        stage.Show(Column("hint"), WindowLevel.Normal, modal: true).Close();
        Press(PhysicalKey.Tab);
        Assert.Equal("more", Marked);

        page.Close();
        Assert.Equal("two", Marked);
        Find<Button>("two").IsVisible = false;
        Assert.Equal("three", Marked);
        Find<Button>("three").IsEnabled = false;
        Assert.Equal("one", Marked);
    }

    [AvaloniaFact]
    public void Tab_passes_over_what_a_sheet_of_the_same_screen_covers()
    {
        var sheet = new Border { Background = Brushes.White, Child = Column("yes", "no") };
        stage.Show(new Panel { Children = { Column("one", "two"), sheet } }, WindowLevel.Scene);

        Assert.All(["yes", "no", "yes"], name =>
        {
            Press(PhysicalKey.Tab);
            Assert.Equal(name, Marked);
        });
    }

    [AvaloniaFact]
    public void Tab_goes_through_a_header_from_left_to_right()
    {
        var header = new DockPanel();
        foreach (var (name, dock) in new[] { ("last", Dock.Right), ("third", Dock.Right), ("first", Dock.Left), ("second", Dock.Left) })
            header.Children.Add(new Button { Name = name, Content = name, [DockPanel.DockProperty] = dock });
        stage.Show(header, WindowLevel.Scene);

        Assert.All(["first", "second", "third", "last", "first"], name =>
        {
            Press(PhysicalKey.Tab);
            Assert.Equal(name, Marked);
        });
    }

    [AvaloniaFact]
    public void Arrows_scroll_a_text_and_Enter_presses_a_picture()
    {
        var presses = 0;
        var picture = new Panel { Height = 100, [DockPanel.DockProperty] = Dock.Top };
        picture.OnPress(() => presses++);
        var text = new ScrollViewer { Content = new Border { Height = 5000 } };
        stage.Show(new DockPanel { Children = { picture, text } }, WindowLevel.Scene);

        Press(PhysicalKey.Tab);
        Press(PhysicalKey.ArrowDown);
        Press(PhysicalKey.Enter);

        Assert.True(text.Offset.Y > 0);
        Assert.Equal(1, presses);
    }

    static StackPanel Column(params string[] names)
    {
        var column = new StackPanel();
        column.Children.AddRange(names.Select(name => new Button { Name = name, Content = name }));
        return column;
    }
}
