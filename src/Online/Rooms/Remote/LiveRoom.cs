namespace Mochuan.Online;

/// <summary>The room of a broadcast game that the user watches. Its commentator enters the moves, its operator comments and variations.</summary>
public sealed partial class LiveRoom : RemoteRoom
{
    /// <summary>Where the watched game runs; empty while none is watched.</summary>
    public RoomKey Key { get; set; } = new();

    public support.BetGameKey? CurBrocastBetGameKey { get; set; }

    /// <summary>While a commentator explains, stepping back ends at the move where that began.</summary>
    public override bool BackwardLocal(int n) => chessData.Backward(n, boardOp is { active: true, isExplaining: true } ? boardOp.startRound : 0);

    /// <summary>A commentator's own move comes back from the server, too. One without a clock is never taken for it.</summary>
    protected override bool TakeEcho(long uid, GameTime? gametime) =>
        gametime is not null && (uid == UserInfoData.Inst.Self.uid || MayEnterMoves(UserInfoData.Inst.Self.uid));

    bool MayEnterMoves(long playerId) => !isSendingRequest && gameInfo.isInGame && gameInfo.isExplainer(playerId);

    /// <summary>Whether this very room is watched.</summary>
    public bool IsAt(RoomKey? key) => !Key.IsEmpty() && Key.IsSame(key);

    public bool IsAt(Common.RoomKey? key) => IsAt(key?.TransferRoomKey());

    /// <summary>An empty board for the game that the broadcast describes.</summary>
    public void BeginGame(int roomNo, Game game)
    {
        Begin(game);
        no = roomNo;
    }

    public PutStoneResult SetPieceRemote(int x, int y, StoneColor color) => SetPieceRemote(ChessUtil.GetServerSetPiece(x, y, color));

    /// <summary>The answer to a take-back: the last move or pass goes.</summary>
    public void OnRetractConfirm(bool agreed = true)
    {
        if (agreed)
            chessData.UnputTurn();
        Answered();
    }

    /// <summary>The broadcast corrects the rule; the moves stay as they are.</summary>
    public void SetGameRule(GameRule rule) => gameInfo.rule = rule;

    public void UpdatePlayerInfo(PlayerInfo black, PlayerInfo white, PlayerInfo explainer) =>
        (gameInfo.blackPlayer, gameInfo.whitePlayer, gameInfo.explainer) = (black, white, explainer);

    /// <summary>Puts the players on the colours that the server names.</summary>
    public void ExchangeBlackWhiteWithUid(long blackUid, long whiteUid)
    {
        if (blackUid == gameInfo.whitePlayer.id && whiteUid == gameInfo.blackPlayer.id)
            gameInfo.ExchangeBlackWhite();
    }
}
