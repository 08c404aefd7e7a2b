namespace Mochuan.Client.Model;

/// <summary>A room whose game is held by a server: it applies what the server reports.</summary>
public abstract class RemoteRoom : Room
{
    /// <summary>
    /// A move from the server, packed into one number; cutToRound above 0 first takes the record back to that round.
    /// </summary>
    public PutStoneResult SetPieceRemote(int setPiece, int cutToRound = 0)
    {
        ChessUtil.ParseServerSetPiece(setPiece, out int x, out int y, out var color);
        return chessData.PutStoneRemote(x, y, color, cutToRound);
    }

    /// <summary>The end of the game; points in hundredths.</summary>
    public void onGameResult(StoneColor winner, int points, int reason = 0, string desc = "")
    {
        gameInfo.status = GameStatus.GS_END;
        gameInfo.SetResult(winner, points, reason, desc);
    }
}
