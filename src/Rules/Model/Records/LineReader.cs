namespace Mochuan.Rules.Model;

/// <summary>Turns the points of a record's nodes into moves, set-up stones and marks, leaving out those off the board.</summary>
sealed class LineReader(int size, bool columnFirst)
{
    bool Point(string value, out int x, out int y)
    {
        (x, y) = (-1, -1);
        if (value.Length < 2)
            return false;
        (x, y) = (value[0] - 'a', value[1] - 'a');
        if (!columnFirst)
            (x, y) = (y, x);
        return x >= 0 && y >= 0 && x < size && y < size;
    }

    /// <summary>Appends the node's moves. A pass, written without a point or off the board, only changes the turn.</summary>
    public void AddMove(SgfNode node, SetPieceBranch line)
    {
        foreach (var (name, value) in node.properties)
        {
            if (name is not ("B" or "W"))
                continue;
            var side = name == "B" ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
            if (Point(value, out var x, out var y))
                line.push_back(new(x, y, side));
            line.currStone = ChessUtil.GetOpponentStone(side);
        }
    }

    public void AddStones(SgfNode node, vector<SetPiece> stones)
    {
        foreach (var (name, value) in node.properties)
            if (name is "AB" or "AW" && Point(value, out var x, out var y))
                stones.push_back(new(x, y, name == "AB" ? StoneColor.SC_BLACK : StoneColor.SC_WHITE));
    }

    /// <summary>Adds the node's marks to a move. A label's letter follows its point.</summary>
    public void AddMarks(SgfNode node, SetPiece? piece)
    {
        foreach (var (name, value) in node.properties)
        {
            var type = name switch
            {
                "TR" => ReferencePointType.RPT_TRIANGLE,
                "CR" => ReferencePointType.RPT_CIRCLE,
                "SQ" => ReferencePointType.RPT_SQUARE,
                "MA" => ReferencePointType.RPT_X,
                "LB" => ReferencePointType.RPT_ALPHABET,
                _ => ReferencePointType.RPT_NONE,
            };
            if (type != ReferencePointType.RPT_NONE && Point(value, out var x, out var y))
                piece?.referencePoints.push_back(new(x, y, type, value.Length > 3 ? value[3] : '\0'));
        }
    }
}
