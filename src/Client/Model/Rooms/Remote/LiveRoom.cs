using static Mochuan.Client.Model.SetPutType;

namespace Mochuan.Client.Model;

/// <summary>The room of a broadcast game that the user watches. Its commentator enters the moves, its operator comments and variations.</summary>
public sealed partial class LiveRoom : RemoteRoom
{
    public support.BetGameKey? CurBrocastBetGameKey { get; set; }

    public OperateArray operatearray { get; } = new();

    public new RoomType type => RoomType.RT_LIVE;
    public new bool isPlaying => !gameInfo.isGameEnd;

    public new RoomStatus Status => gameInfo.status switch
    {
        GameStatus.GS_PREPARE => RoomStatus.RS_PREPARE,
        GameStatus.GS_END => RoomStatus.RS_END,
        _ => gameInfo.isInGame ? RoomStatus.RS_PROGRESSING : RoomStatus.RS_UNKNOWN,
    };

    public new SetPutType CanSetPutLocal(long playerId) =>
        If(!isSendingRequest && gameInfo.isInGame && gameInfo.isExplainer(playerId), SPT_BOARDCAST);

    public new SetPutType CanRetractLocal(long playerId) => CanSetPutLocal(playerId);
    public new SetPutType CanSkipRoundLocal(long playerId) => CanSetPutLocal(playerId);
    public new SetPutType CanNavChessDataLocal(long playerId) => If(gameInfo.isViewer(playerId) || gameInfo.isOperator(playerId), SPT_NAVIGATE);
    public new SetPutType CanJudgeSituationLocal(long playerId) => SPT_CHESS;
    public new SetPutType CanResearchLocal(long playerId) => If(gameInfo.isViewer(playerId), SPT_BOARDCAST);
    /// <summary>A pass may follow a move, but not another pass.</summary>
    public bool CanSkipRoundLive => chessData.setPiece.GetLastPiece() is { } last && last.side != chessData.currStone;

    public SetPutType CanAddCommentLocal(long playerId) => If(!isSendingRequest, CanAddRefBranch(playerId));
    public SetPutType CanAddRefBranch(long playerId) => If(gameInfo.isOperator(playerId), SPT_BOARDCAST);
    public SetPutType CanDelRefBranch(long playerId) => CanAddRefBranch(playerId);

    /// <summary>The commentator's stone is the broadcast's move: it needs no confirmation by the server.</summary>
    public new PutStoneResult PutStoneLocal(int x, int y) => chessData.PutStone(x, y);

    /// <summary>A commentary stays within the moves that it added.</summary>
    public override bool BackwardLocal(int n) => chessData.Backward(n, boardOp is { active: true, isExplaining: true } ? boardOp.startRound : 0);

    /// <summary>Only the moves that come with a clock tell the commentator's own.</summary>
    protected override bool TakeEcho(long uid, GameTime? gametime) =>
        gametime is not null && (uid == Player.thePlayer.id || CanSetPutLocal(Player.thePlayer.id) != SPT_INVALID);

    /// <summary>An empty board for the game that the broadcast describes.</summary>
    public void BeginGame(int roomNo, Game game)
    {
        Begin(game);
        no = roomNo;
        GetRVModeChessData.Init(game.rule);
    }

    /// <summary>A game without clocks between the two at the older lobby's table.</summary>
    public void InitRoom()
    {
        GameRule rule = new() { gameType = GameType.GT_LIVE, komi = GameRuleDefine.KoreanRule.defaultKomi, allowJudgeSituation = true };
        BeginGame(0, new() { blackPlayer = Seated(0), whitePlayer = Seated(1), rule = rule });

        static PlayerInfo Seated(int viewSeat)
        {
            var player = PlayerDataMgr.Inst.GetPlayerByViewSeatEx(viewSeat);
            return new() { id = player.playerPcUid, nickname = player.nickName };
        }
    }

    public PutStoneResult SetPieceRemote(int x, int y, StoneColor color) => SetPieceRemote(ChessUtil.GetServerSetPiece(x, y, color));

    /// <summary>The answer to a take-back: the last move goes.</summary>
    public void OnRetractConfirm(bool agreed = true)
    {
        if (agreed)
            chessData.UnputStone(1);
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
