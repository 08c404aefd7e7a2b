namespace Mochuan.Rules.Model;

/// <summary>The rule of a game. Times are in seconds, komi in hundredths: of a stone under the Chinese rule, else of a point.</summary>
public sealed class GameRule
{
    const int AgainstAi = 8;

    public GameType gameType { get; set; }
    public InviteType InviteType { get; set; }
    public AdditionalRuleType additionRuleType { get; set; }
    public ChessRule chessRule { get; set; }

    public int boardSize { get; set; } = BoardSize.BS_19;
    public int handicap { get; set; }
    public vector<SetPiece> initPieces { get; set; } = new();
    public int komi { get; set; }

    public int totalTime { get; set; }
    public int countdownTime { get; set; }
    public int countdownCount { get; set; }

    /// <summary>How long each player may take for the first move; 0 where there is no such limit.</summary>
    public int firstStoneTimeout { get; set; }

    public int allowRetractCount { get; set; }
    public bool allowDraw { get; set; } = true;
    public int allowDrawCount { get; set; }
    public bool allowJudgeSituation { get; set; }

    /// <summary>The move number after which a player may force counting.</summary>
    public int forcePoint { get; set; }

    /// <summary>The server's tag of special games, such as those against the AI.</summary>
    public int aiGameTag { get; set; }

    public ProtoLandMineStage LandMineStage { get; set; }

    /// <summary>Wins in a row after which an arena champion may resign.</summary>
    public int continuous_win_can_giveup { get; set; }

    /// <summary>The move number up to which the opponent stays hidden.</summary>
    public int hide_opponent_info_step { get; set; } = 36;

    public float GetFloatKomi => komi / 100f;

    /// <summary>The Chinese rule states komi in stones, and a stone is worth two points.</summary>
    public float KomiInPoints => GetFloatKomi * (IsChinaRule ? 2 : 1);

    /// <summary>What black gives at the end, in hundredths: with the komi, half a stone for each handicap stone where area is counted.</summary>
    public int KomiInCount => komi + (IsChinaRule && handicap > 1 ? handicap * 50 : 0);

    public bool IsChinaRule => chessRule == ChessRule.CHINA;
    public bool IsChiZiRule => chessRule == ChessRule.CHIZI;
    public bool IsHumanVsAI => gameType is GameType.GT_AI or GameType.GT_PLAY_AI || aiGameTag == AgainstAi;
    public bool IsArena => gameType == GameType.GT_FLY_CCUTTRT_ChALLENGE;
    public bool IsPromotion => gameType == GameType.GT_PROMOTION;

    public GameRule Clone()
    {
        var copy = (GameRule)MemberwiseClone();
        copy.initPieces = initPieces.Clone();
        return copy;
    }
}
