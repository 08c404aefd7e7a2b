namespace Mochuan.Online;

/// <summary>The room of the user's own game against an opponent.</summary>
public sealed partial class PlayRoom : RemoteRoom
{
    public override bool isPlaying => gameInfo.isInGame;

    public bool isMyTurn(long playerId) => gameInfo.isPlayer(playerId) && gameInfo.GetPlayerColor(playerId) == chessData.currStone;

    public void BeginGame(PlayerInfo black, PlayerInfo white, GameRule rule) =>
        Begin(new() { blackPlayer = black, whitePlayer = white, rule = rule });

    /// <summary>Plays the game so far after a reconnection.</summary>
    public void OnReconn(IEnumerable<SetPieceAction> actions)
    {
        isSendingRequest = false;
        chessData.DropPending();
        foreach (var (action, side, x, y) in actions)
        {
            if (action == StoneAction.ST_SETPIECE)
                SetPieceRemote(ChessUtil.GetServerSetPiece(x, y, side));
            else if (action == StoneAction.ST_SKIPROUND)
                onSkipRound((side == StoneColor.SC_BLACK ? gameInfo.blackPlayer : gameInfo.whitePlayer).id);
            else if (action == StoneAction.ST_RETRACT)
                OnRetractConfirm(steps: 2);
        }
    }

    protected override bool CanSkipRoundRemote(long playerId) => isPlaying && isMyTurn(playerId);

    /// <summary>The answer to a take-back: one move goes, or for any other number one move of each side.</summary>
    public void OnRetractConfirm(int steps, bool agreed = true)
    {
        if (agreed && isPlaying && steps == 1)
            chessData.UnputStone(1);
        else if (agreed && isPlaying)
            chessData.UnputStoneOnRound();
        Answered();
    }
}
