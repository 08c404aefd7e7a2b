namespace Mochuan.Rules.Model;

/// <summary>
/// The position on one board and the rules of play. x is the column and y the row, from 0 at the top left; the grid
/// always has 19 x 19 points, of which the rules touch the size x size square at the top left. Whose turn it is, the
/// record says: a placement does not change it.
/// </summary>
public sealed partial class BoardData
{
    readonly BoardCell[,] cells = new BoardCell[BoardSize.BS_MAX, BoardSize.BS_MAX];

    /// <summary>Whether any point may carry a mark, so that a placement need not look for them.</summary>
    bool hasMarks;

    public BoardData()
    {
        for (var y = 0; y < BoardSize.BS_MAX; y++)
            for (var x = 0; x < BoardSize.BS_MAX; x++)
                cells[y, x] = new();
        Init(BoardSize.BS_19, 0, new(), 0, ChessRule.UNKOWN);
    }

    public int size { get; private set; }
    public StoneColor currStone { get; set; }

    /// <summary>The number of the next move.</summary>
    public int currRound { get; private set; }

    /// <summary>The number of stones placed since the start.</summary>
    public int DisPlayRound => currRound - 1;

    /// <summary>Stones taken by black and by white.</summary>
    public int blackTaken { get; private set; }
    public int whiteTaken { get; private set; }

    /// <summary>1 is a handicap game without stones.</summary>
    public int handicap { get; private set; }

    /// <summary>In hundredths of a point.</summary>
    public int komi { get; private set; }
    public ChessRule chessRule { get; private set; }
    public bool chineseRule => chessRule == ChessRule.CHINA;

    /// <summary>The set-up stones; the record shares the list.</summary>
    public vector<SetPiece> initPieces { get; private set; } = new();

    public bool IsOnBoard(int x, int y) => x >= 0 && y >= 0 && x < size && y < size;

    /// <summary>Hands out the live grid, [row, column], not a copy.</summary>
    public void GetData(out int size, out BoardCell[,] cells, out StoneColor currStone) =>
        (size, cells, currStone) = (this.size, this.cells, this.currStone);

    /// <summary>The stones as 361 characters, row by row whatever the size of the board: 0 empty, 1 black, 2 white.</summary>
    public string GetPieces() => string.Concat(cells.Cast<BoardCell>().Select(cell => cell.stone switch
    {
        StoneColor.SC_BLACK => '1',
        StoneColor.SC_WHITE => '2',
        _ => '0',
    }));

    /// <summary>The start of a game. Size 0 is the usual 19 lines.</summary>
    public void Init(int size, int handicap, vector<SetPiece> initPieces, int komi, ChessRule chessRule)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(size);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(size, BoardSize.BS_MAX);
        this.size = size == 0 ? BoardSize.BS_19 : size;
        foreach (var cell in cells)
            cell.Reset();
        hasMarks = false;
        currRound = 1;
        currStone = StoneColor.SC_BLACK;
        blackTaken = whiteTaken = 0;
        takenCells.Clear();
        ko = -1;
        this.initPieces = initPieces;
        this.komi = komi;
        this.chessRule = chessRule;
        this.handicap = 0;
        SetHandicap(handicap);
        SetInitStone();
        if (chessRule == ChessRule.CHIZI && this.size > 2)
            SetChiZiStone();
    }

    /// <summary>Black's handicap stones on the star points of a 9, 13 or 19 line board; white is to move then.</summary>
    public void SetHandicap(int handicap)
    {
        if (handicap is < 1 or > 9 || size is not (BoardSize.BS_9 or BoardSize.BS_13 or BoardSize.BS_19))
            return;
        this.handicap = handicap;
        if (handicap == 1)
            return;
        currStone = StoneColor.SC_WHITE;
        // A record that lists all handicap stones itself may have them on other points.
        if (initPieces.Count(piece => piece.side == StoneColor.SC_BLACK) >= handicap)
            return;

        int near = size == BoardSize.BS_9 ? 2 : 3, middle = size / 2, far = size - 1 - near;
        (int x, int y)[] stars =
            [(far, near), (near, far), (near, near), (far, far), (near, middle), (far, middle), (middle, near), (middle, far)];
        var centre = handicap > 4 && handicap % 2 == 1;
        foreach (var (x, y) in stars.Take(centre ? handicap - 1 : handicap))
            cells[y, x].stone = StoneColor.SC_BLACK;
        if (centre)
            cells[middle, middle].stone = StoneColor.SC_BLACK;
    }

    void SetInitStone()
    {
        foreach (var piece in initPieces)
        {
            if (IsOnBoard(piece.x, piece.y))
                cells[piece.y, piece.x].stone = piece.side;
            foreach (var mark in piece.referencePoints)
                SetMark(mark, mark.character);
        }
    }

    void SetChiZiStone()
    {
        var c = (size - 1) / 2;
        cells[c, c].stone = cells[c - 1, c - 1].stone = StoneColor.SC_WHITE;
        cells[c - 1, c].stone = cells[c, c - 1].stone = StoneColor.SC_BLACK;
        currStone = StoneColor.SC_WHITE;
    }

    /// <summary>Shows marks; letters and numbers run on through the list, whatever the marks themselves hold.</summary>
    public void SetReferencePoints(vector<ReferencePoint>? marks)
    {
        if (marks is null || marks.empty)
            return;
        char letter = 'A', number = (char)1;
        foreach (var mark in marks.DistinctBy(mark => (mark.type, mark.x, mark.y)))
            SetMark(mark, mark.type switch
            {
                ReferencePointType.RPT_ALPHABET => letter++,
                ReferencePointType.RPT_NUMBER => number++,
                _ => mark.character,
            });
    }

    /// <summary>Marks the set-up stones that still stand once more: a task may speak of them.</summary>
    public void MarkSetUpStones()
    {
        foreach (var mark in initPieces.SelectMany(piece => piece.referencePoints).Where(mark => IsOnBoard(mark.x, mark.y)))
        {
            if (cells[mark.y, mark.x] is { stone: not StoneColor.SC_NONE, round: 0, referencePointType: ReferencePointType.RPT_NONE })
                SetMark(mark, mark.character);
        }
    }

    void SetMark(ReferencePoint mark, char value)
    {
        if (!IsOnBoard(mark.x, mark.y))
            return;
        hasMarks = true;
        cells[mark.y, mark.x].referencePointType = mark.type;
        cells[mark.y, mark.x].referencePointValue = value;
    }

    public void ResetReferencePoints()
    {
        if (!hasMarks)
            return;
        hasMarks = false;
        foreach (var cell in cells)
            cell.ResetReferencePoint();
    }

    /// <summary>Shows a record's position at its viewed move, with the marks of that move.</summary>
    public void Regenerate(SetPieceData setPieceData)
    {
        Init(size, handicap, initPieces, komi, chessRule);
        var sequence = setPieceData.GetSetPieceSequence();
        Regenerate(sequence);
        if (setPieceData.viewRound > 1)
            SetReferencePoints(setPieceData.GetSetPiece(setPieceData.GetLastViewRound())?.referencePoints);
        currStone = sequence.currStone;
    }

    /// <summary>Plays a line onto the board. Moves that the rules refuse are left out.</summary>
    public void Regenerate(IEnumerable<SetPiece> sequence)
    {
        foreach (var piece in sequence)
        {
            currStone = piece.side;
            PutStone(piece.x, piece.y, out _);
        }
    }

    /// <summary>Only the number of lines; the record moves the stones.</summary>
    public void TransSize(int dest) => size = dest;
}
