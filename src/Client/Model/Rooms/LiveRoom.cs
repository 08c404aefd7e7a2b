namespace Mochuan.Client.Model;

/// <summary>The room of a broadcast game that the user watches.</summary>
public sealed class LiveRoom : RemoteRoom
{
    public support.BetGameKey? CurBrocastBetGameKey { get; set; }

    /// <summary>An empty board for the game that the broadcast describes.</summary>
    public void BeginGame(int roomNo, Game game)
    {
        (no, gameInfo) = (roomNo, game);
        game.status = GameStatus.GS_LAYOUT;
        InitChessData();
    }

    public PutStoneResult SetPieceRemote(int x, int y, StoneColor color) => chessData.PutStoneRemote(x, y, color);

    /// <summary>The broadcast corrects the rule; the moves stay as they are.</summary>
    public void SetGameRule(GameRule rule) => gameInfo.rule = rule;

    public void UpdatePlayerInfo(PlayerInfo black, PlayerInfo white, PlayerInfo explainer) =>
        (gameInfo.blackPlayer, gameInfo.whitePlayer, gameInfo.explainer) = (black, white, explainer);

    public void onSkipRound() => chessData.SkipRound();

    /// <summary>The last move was taken back.</summary>
    public void OnRetractConfirm() => chessData.UnputStone(1);

    /// <summary>Puts the players on the colours that the server names.</summary>
    public void ExchangeBlackWhiteWithUid(long blackUid, long whiteUid)
    {
        if (blackUid == gameInfo.whitePlayer.id && whiteUid == gameInfo.blackPlayer.id)
            (gameInfo.blackPlayer, gameInfo.whitePlayer) = (gameInfo.whitePlayer, gameInfo.blackPlayer);
    }
}
