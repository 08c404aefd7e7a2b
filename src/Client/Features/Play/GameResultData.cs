using ENGameEndReason = proto.game.ENGameEndReason;

namespace Mochuan.Client.Features.Play;

/// <summary>How the current game ended, and what was chosen before it.</summary>
public sealed class GameResultData : SessionSingleton<GameResultData>
{
    /// <summary>The kind of game that the user was last matched for; null when he has invited somebody since.</summary>
    public PlayTypeItem.PlayTypeInfo? PlayTypeInfo { get; set; }

    /// <summary>Whether the user waits for a ranked or a friendly game.</summary>
    public GameType PlayingType { get; set; }

    /// <summary>Matching looks for an opponent of a neighbouring grade only.</summary>
    public bool FlyCut { get; set; }

    /// <summary>The skins that the game was played with, for the end screen.</summary>
    public List<proto.skin_svr.SkinInfo?> Skins { get; set; } = [];

    public GameResult PlayerGameResult { get; private set; } = new();

    /// <summary>A new game begins: nothing of the last one's result holds.</summary>
    public void ResetGameResultData() => PlayerGameResult = new();

    public sealed class GameResult
    {
        /// <summary>SC_NONE for a draw.</summary>
        public StoneColor winColor { get; set; }

        public ENGameEndReason gameEndReason { get; set; }

        /// <summary>The margin in hundredths of a point; negative without one.</summary>
        public int winPoint { get; set; }

        public string desc { get; set; } = "";

        /// <summary>Why the game does not count, or brings no coins.</summary>
        public string invalid_game_tips { get; set; } = "";

        /// <summary>The user has won for the first time.</summary>
        public bool first_game_popup { get; set; }

        /// <summary>The result as it came, for the offers that it brings.</summary>
        public proto.game.SetGameResultNotify? Offers { get; set; }

        // What the game has changed for the user

        public long GoldChanged { get; set; }

        /// <summary>Points of playing strength.</summary>
        public long QiLiChanged { get; set; }

        public int GradeChanged { get; set; }

        /// <summary>The same for the fly-cutter grade.</summary>
        public int FGradeChanged { get; set; }

        // A match of several games

        public bool isKango { get; set; }

        public int blackKangoRoundPoint { get; set; }

        public int whiteKangoRoundPoint { get; set; }

        /// <summary>The games won so far, with this side's first.</summary>
        public string MatchScore(StoneColor side) => side == StoneColor.SC_WHITE
            ? $"{whiteKangoRoundPoint}:{blackKangoRoundPoint}"
            : $"{blackKangoRoundPoint}:{whiteKangoRoundPoint}";
    }
}
