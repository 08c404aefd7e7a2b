namespace Mochuan.Rules.Model;

/// <summary>The stones of a photo as the service and shared links write them.</summary>
/// <param name="QiChuan">Column by column, each from the top: 1 black, 2 white, anything else empty.</param>
public sealed record RecognisedBoard(string QiChuan, int Size)
{
    const int ChineseKomi = 375;

    /// <summary>Null for a text that is no board of this size.</summary>
    public static RecognisedBoard? Parse(string text, int size) => text.Length == size * size ? new(text, size) : null;

    /// <summary>A game without moves that has these stones set up.</summary>
    public GameRule ToRule() => new()
    {
        boardSize = Size,
        chessRule = ChessRule.CHINA,
        komi = ChineseKomi,
        initPieces = new(
            from y in Enumerable.Range(0, Size)
            from x in Enumerable.Range(0, Size)
            let point = QiChuan[x * Size + y]
            where point is '1' or '2'
            select new SetPiece(x, y, (StoneColor)(point - '0'))),
    };
}
