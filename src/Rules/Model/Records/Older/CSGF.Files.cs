namespace Mochuan.Rules.Model;

/// <summary>Records as problems, and in files.</summary>
public static partial class CSGF
{
    /// <summary>A game record written as a problem is: with the marks and with every comment.</summary>
    public static string ChessToSGF(ChessData chess, Game game)
    {
        var text = new StringBuilder("(").Append(WithProductMark(HeaderText(chess.board, game))).Append(Stones(chess.setPiece.initBranch));
        AppendLine(text, chess.setPiece.GetMainBranchWithVariations());
        return text.Append(')').ToString();
    }

    /// <summary>Replaces a file by the record; false when it cannot be written.</summary>
    public static Task<bool> SaveSGF(string path, ChessData chess, Game game)
    {
        var text = WithProductMark(ChessData2SGF_UTF8(chess, game, needStopPiece: false));
        return AtomicFile.TryWrite(path, Encoding.UTF8.GetBytes(text));
    }

    /// <summary>Without the mark a record is read back with rows and columns exchanged.</summary>
    static string WithProductMark(string record) => record.Replace(WriterMark, ProductMark, StringComparison.Ordinal);
}
