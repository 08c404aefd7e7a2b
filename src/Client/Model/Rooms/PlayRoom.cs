namespace Mochuan.Client.Model;

/// <summary>The room of the user's own game against an opponent.</summary>
public sealed class PlayRoom : RemoteRoom
{
    public bool isPlaying => gameInfo.isInGame;

    /// <summary>An empty board under the rule, with these players.</summary>
    public void BeginGame(PlayerInfo black, PlayerInfo white, GameRule rule)
    {
        gameInfo = new() { blackPlayer = black, whitePlayer = white, rule = rule, status = GameStatus.GS_LAYOUT };
        InitChessData();
    }

    /// <summary>Replays the moves so far after a reconnection.</summary>
    public void OnReconn(IEnumerable<SetPiece> moves)
    {
        foreach (var move in moves)
            chessData.PutStoneRemote(move.x, move.y, move.side);
    }

    /// <summary>A pass; one that is not of the player to move is ignored.</summary>
    public void onSkipRound(long playerId)
    {
        if (isPlaying && gameInfo.GetPlayerColor(playerId) == chessData.currStone)
            chessData.SkipRound();
    }

    /// <summary>A take-back that the server confirmed: one move, or for any other number one move of each side.</summary>
    public void OnRetractConfirm(int steps)
    {
        if (!isPlaying)
            return;
        if (steps == 1)
            chessData.UnputStone(1);
        else
            chessData.UnputStoneOnRound();
    }
}
