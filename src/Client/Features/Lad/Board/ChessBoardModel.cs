namespace Mochuan.Client.Features.Lad;

/// <summary>One problem, read from its text, with the moves played on it so far.</summary>
public sealed partial class ChessBoardModel
{
    string _sgfInfo = "";

    public LadRoom Room { get; private set; } = new();

    public BoardData Board => Room.GetChessData().board;

    /// <summary>False, with a line in the log, for a text that cannot be read.</summary>
    /// <param name="canTranSize">Whether a problem in a corner may be shown on a smaller board.</param>
    /// <param name="isProblem">Otherwise the text is a game record.</param>
    public bool LoadSgfInfo(string sgfInfo, bool canTranSize = true, bool isProblem = true)
    {
        _sgfInfo = UtilityTools.gb2312_utf8(sgfInfo);
        Room = new();
        var read = isProblem
            ? CSGF.SGF2LDChessData(_sgfInfo, Room.GetChessData(), Room.gameInfo)
            : CSGF.SGF2ChessData(_sgfInfo, Room.GetChessData(), Room.gameInfo);
        if (!read)
            Log.Error("LoadSFInfo Exception : the text is no record");
        Room.Init(canTranSize);
        return read;
    }

    /// <summary>The colour that follows the last stone shown.</summary>
    public StoneColor GetStudyColor() => GetCurStoneInfo() is { } last ? ChessUtil.GetOpponentStone(last.side) : Room.gameInfo.Sente;

    /// <summary>The last stone shown; null at the start.</summary>
    public SetPiece? GetCurStoneInfo() => Room.m_editBranch.GetSetPiece(Room.m_editBranch.viewRound - 2);

    /// <summary>The stones that the last move took.</summary>
    public List<SetPiece> GetTakenData()
    {
        List<SetPiece> taken = [];
        Board.GetTakenData(taken);
        return taken;
    }
}
