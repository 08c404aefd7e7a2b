using Avalonia;
using Avalonia.Controls.Documents;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Input.Platform;
using Avalonia.Media;

namespace Mochuan.Tests.Ui;

public sealed class RichTextTests
{
    [AvaloniaTheory]
    [InlineData("黑[b]胜[/b]了", "黑|胜*|了")]
    [InlineData("[color=#FF0000][b]甲[/b]乙[/color]", "甲*red|乙red")]
    [InlineData("[size=24]大[/size][size=huge]小[/size]", "大24|小")]
    [InlineData("a[0] [img", "a[0] [img")]
    [InlineData("[b]开", "开*")]
    public void Tags_style_what_stands_between_them(string markup, string shown) => Assert.Equal(shown, Shown(markup));

    [AvaloniaTheory]
    [InlineData("[b]棋手[/b]")]
    [InlineData("[url=http://a]x[/url]")]
    [InlineData("[[img]ui://a/b[/img]")]
    [InlineData("<a href='http://a'>x</a>")]
    [InlineData(@"\[b]x\")]
    public void Names_of_players_show_as_they_are_written(string name) => Assert.Equal(name + "*", Shown($"[b]{RichText.Escape(name)}[/b]"));

    [AvaloniaTheory]
    [InlineData(VipType.NoneVip, 0)]
    [InlineData(VipType.GoldCardVip, 1)]
    [InlineData(VipType.PlatinumCardVip, 1)]
    [InlineData(VipType.BrassVip, 1)]
    public void A_membership_shows_as_a_picture_in_the_line(VipType type, int pictures)
    {
        var line = new RichText { Markup = UserInfoHelp.GetFrontIcon(type) }.Inlines!;
        Assert.Equal(pictures, line.Count);
        Assert.All(line, part => Assert.True(part is InlineUIContainer { Child: Picture badge } && Picture.IsBuiltIn(badge.Address)));
    }

    [AvaloniaFact]
    public void Tab_stops_at_every_link_and_Enter_opens_it()
    {
        var opened = new List<string>();
        var text = new RichText { Markup = "同意[url=terms]协议[/url]和[url=privacy]政策[/url]" };
        text.LinkTapped += opened.Add;
        var (before, after) = (new Button(), new Button());
        var window = new Window { Content = new StackPanel { Children = { before, new RichText { Markup = "无" }, text, after } } };
        window.Show();
        before.Focus();

        for (var stop = 0; stop < 3; stop++)
        {
            window.Press(PhysicalKey.Tab);
            window.Press(PhysicalKey.Enter);
        }
        Assert.True(after.IsFocused);
        window.KeyPressQwerty(PhysicalKey.Tab, RawInputModifiers.Shift);
        window.Press(PhysicalKey.Enter);
        Assert.Equal(["terms", "privacy", "privacy"], opened);
    }

    [AvaloniaFact]
    public void A_line_of_a_chat_can_be_marked_and_copied_and_its_links_still_open()
    {
        var opened = 0;
        var line = new RichText { Classes = { "selectable" }, Markup = "[img]ui://CommonRes/vip[/img][url=name]棋手：[/url]你好 12-34" };
        line.LinkTapped += _ => opened++;
        var window = new Window { Width = 600, Content = new StackPanel { Children = { line } } };
        window.Show();
        var hand = new Hand(window);
        hand.Click(line.TextLayout.HitTestTextPosition(2).Center.WithY(5));
        Assert.Equal(1, opened);

        hand.Drag(new Point(1, 5), new Point(590, 5));
        window.KeyPressQwerty(PhysicalKey.C, RawInputModifiers.Control);
        Assert.Equal("棋手：你好 12-34", window.Clipboard!.TryGetTextAsync().Result);
        Assert.Equal(1, opened);
    }

    static string Shown(string markup) =>
        string.Join("|", new RichText { Markup = markup }.Inlines!.Cast<Run>().Select(run => run.Text
            + (run.FontWeight == FontWeight.Bold ? "*" : "")
            + ((run.Foreground as ISolidColorBrush)?.Color == Colors.Red ? "red" : "")
            + (run.IsSet(TextElement.FontSizeProperty) ? $"{run.FontSize}" : "")));
}
