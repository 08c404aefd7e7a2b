namespace Mochuan.Client.Ui.Board;

/// <summary>What the keys do alike on all screens with a board.</summary>
public static class BoardKeys
{
    /// <summary>Where an arrow moves a stone that is not played yet; at the edge it stays. Null for any other key.</summary>
    public static (int Row, int Col)? Nudge((int Row, int Col) stone, Key arrow, int lines)
    {
        (int Rows, int Cols)? way = arrow switch { Key.Up => (-1, 0), Key.Down => (1, 0), Key.Left => (0, -1), Key.Right => (0, 1), _ => null };
        return way is var (rows, cols) ? (Math.Clamp(stone.Row + rows, 0, lines - 1), Math.Clamp(stone.Col + cols, 0, lines - 1)) : null;
    }

    /// <summary>
    /// The board has the keys as soon as its screen opens, and again after a click on a button: that may vanish, or take the Enter that is meant for a stone.
    /// </summary>
    public static void KeepKeysFrom(this RezovEvBoard board, Control screen)
    {
        board.Loaded += (_, _) => board.Focus();
        screen.AddHandler(InputElement.GotFocusEvent, (_, e) =>
        {
            if (e is { Source: Button, NavigationMethod: NavigationMethod.Pointer })
                board.Focus();
        });
    }
}
