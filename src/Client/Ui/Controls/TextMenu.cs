namespace Mochuan.Client.Ui;

/// <summary>What the right mouse button and the menu key offer on words that can be marked.</summary>
static class TextMenu
{
    const double SecondsToSecondClick = 0.3;

    public static void Install()
    {
        InputElement.ContextRequestedEvent.AddClassHandler<TextBox>((field, e) => Open(
            field, e, ("剪切", field.CanCut, field.Cut), ("复制", field.CanCopy, field.Copy), ("粘贴", field.CanPaste, field.Paste)));
        InputElement.ContextRequestedEvent.AddClassHandler<RichText>((text, e) =>
        {
            if (text.HasMarked)
                Open(text, e, ("复制", true, text.CopyMarked));
        });
    }

    static void Open(Control words, ContextRequestedEventArgs e, params (string Name, bool CanDo, Action Do)[] choices)
    {
        var menu = new MenuFlyout { Placement = PlacementMode.BottomEdgeAlignedLeft };
        foreach (var (name, canDo, act) in choices)
        {
            var choice = new MenuItem { Header = StrUtil.GetStrVariable(name), IsEnabled = canDo };
            choice.Click += (_, _) =>
            {
                act();
                TakeSecondClick(words);
            };
            menu.Items.Add(choice);
        }
        // What is marked stays so only while the text's own menu is open. Left there, it would open by itself when nothing is marked.
        words.ContextFlyout = menu;
        menu.Closed += (_, _) => words.ContextFlyout = null;
        // The menu key has no place of its own, wherever the pointer rests.
        menu.ShowAt(words, showAtPointer: e.TryGetPosition(null, out _));
        e.Handled = true;
    }

    /// <summary>The menu is a window of its own: what lies below would take the second click of a double one for a new one.</summary>
    static void TakeSecondClick(Control words)
    {
        if (words.FindAncestorOfType<Stage>() is not { } stage)
            return;
        stage.Masked = true;
        World.Current.Root.Delay(SecondsToSecondClick, () => stage.Masked = false);
    }
}
