namespace Mochuan.Rules.Model;

/// <summary>
/// Life-and-death problems: a root that sets up the position, then the answer lines as variations in variations. Only
/// words in comments tell right answers from wrong ones, unless a move is marked as a bad one. The title and the problem's marks hang on the last set-up stone.
/// </summary>
public static partial class CSGF
{
    const string BadMove = "BM";

    public static bool SGF2LDChessData(string text, ChessData chess, Game game)
    {
        var top = SgfNode.Parse(text);
        if (!ReadHeader(top, game))
            return false;
        var reader = new LineReader(game.rule.boardSize, columnFirst: true);
        var root = top.next[0];
        var stones = game.rule.initPieces;
        var header = Header(top).ToHashSet();
        foreach (var node in Header(top))
            reader.AddStones(node, stones);
        foreach (var node in Header(top).TakeWhile(node => node == root || !node.inBrackets))
        {
            reader.AddMarks(node, stones.back);
            AddComment(node, stones.back, null);
        }
        chess.Init(game.rule);

        var lines = new Stack<(SgfNode start, SetPieceBranch line)>([(root, chess.setPiece.mainBranch)]);
        while (lines.TryPop(out var read))
        {
            // A line goes on with the node that is not in brackets, wherever its variations stand.
            for (var node = read.start; node is not null; node = node.next.Find(next => !next.inBrackets))
            {
                reader.AddMove(node, read.line);
                // Stones that the main line sets up later count as its moves.
                if (read.start == root && !header.Contains(node))
                    reader.AddStones(node, read.line);
                if (node != root)
                {
                    reader.AddMarks(node, read.line.back);
                    AddComment(node, read.line.back, null);
                    if (read.line.back is { } move && node.properties.Exists(property => property.name == BadMove))
                        move.isNoAnswer = true;
                }
                foreach (var variation in node.next.Where(next => next.inBrackets))
                    if (read.line.CreateBranch(read.line.size + 1) is { } branch)
                        lines.Push((variation, branch));
            }
        }
        return true;
    }

    public static string LadToString(ChessData chess, Game game)
    {
        var text = new StringBuilder($"(;CA[gb2312]SZ[{chess.board.size}]SE[{(game.Sente == StoneColor.SC_WHITE ? "W" : "B")}]");
        SetPiece? last = null;
        foreach (var piece in chess.setPiece.initBranch)
        {
            if (piece.side != last?.side || !last.referencePoints.empty || last.comment != "")
                text.Append('A').Append(Letter(piece));
            text.Append($"[{Point(piece.x, piece.y)}]");
            AppendNotes(text, piece);
            last = piece;
        }
        AppendLine(text, chess.setPiece.mainBranch);
        return text.Append(")\r\n").ToString();
    }

    static void AppendLine(StringBuilder text, SetPieceBranch line)
    {
        AppendVariations(text, line, 1);
        for (var i = 0; i < line.size; i++)
        {
            text.Append(Move(line[i]));
            AppendNotes(text, line[i]);
            AppendVariations(text, line, i + 2);
        }
    }

    static void AppendVariations(StringBuilder text, SetPieceBranch line, int round)
    {
        foreach (var variation in line.branches.find(round) ?? [])
        {
            text.Append("\r\n(");
            AppendLine(text, variation);
            text.Append($"C[{variation.desc}])");
        }
    }

    static void AppendNotes(StringBuilder text, SetPiece piece)
    {
        var letter = 'A';
        foreach (var mark in piece.referencePoints)
        {
            var tag = mark.type switch
            {
                ReferencePointType.RPT_ALPHABET => "LB",
                ReferencePointType.RPT_TRIANGLE => "TR",
                ReferencePointType.RPT_SQUARE => "SQ",
                ReferencePointType.RPT_CIRCLE => "CR",
                ReferencePointType.RPT_X => "MA",
                _ => "",
            };
            var label = tag == "LB" ? $":{(mark.character == '\0' ? letter++ : mark.character)}" : "";
            if (tag != "")
                text.Append($"{tag}[{Point(mark.x, mark.y)}{label}]");
        }
        if (piece.comment != "")
            text.Append(piece.isNoAnswer ? $"{BadMove}[1]C[{piece.comment}]" : $"C[{piece.comment}]");
    }
}
