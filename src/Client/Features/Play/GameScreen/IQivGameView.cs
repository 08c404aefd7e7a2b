using Mochuan.Client.Features.FlyCutter;

namespace Mochuan.Client.Features.Play;

/// <summary>What the play controller shows. All texts come in the player's language.</summary>
public interface IQivGameView
{
    // The room and the players

    void InitThisCombactInfo(string title, string roomNumber, string rule, string komi);

    void InitUserInfoDetial(PlayerBlock left, PlayerBlock right, StoneColor ownColor);

    void SetUserInfoHide(bool isOpponentHidden);

    void OnWhoIsOffLine(PlayerSide side);

    void OnWhoIsOnLine(PlayerSide side);

    void SetRightOffLineTime(int seconds);

    /// <param name="historyCount">Everybody who has looked in so far; 0 where nobody counts them.</param>
    void ShowOnLine(int count, int historyCount);

    /// <summary>Closes the list of watchers.</summary>
    void SetUserListStatus();

    void SetGameType(CenterType type);

    void SetChiZiInfo(string goal, int ownCaptures, int opponentCaptures, string time);

    void SetShowHistoryInfo(user_info_panel_svr.GetHistoryGameRecordResponse history);

    void SetBlockChatStatus(bool isBlocked);

    /// <summary>How a share page is to draw the board.</summary>
    object?[] BoardLook { get; }

    /// <summary>Those of the board and of the stones.</summary>
    List<proto.skin_svr.SkinInfo?> Skins { get; }

    /// <summary>Gives the board the skins of this room.</summary>
    void DressRoom(proto.game.RoomKey room, bool allowsEmoji);

    /// <summary>Shows the arena's bar and the holder's crown in an arena game, and hides them in any other.</summary>
    void SetChallengeCom(Game game, proto.game.RoomKey room, StoneColor ownColor);

    FlyCutterOverlay FlyCutter { get; }

    // The clocks

    void SetThisTurnRoundInfo(PlayerSide side, string time, string periods, ClockPhase phase);

    void SetTimeBj(PlayerSide toMove);

    /// <summary>Shows the last seconds on the last stone.</summary>
    void SetLastDumiao(int seconds);

    // The board

    void SetCurRoundNum(int round);

    /// <summary>Marks the player whose last turn was a pass.</summary>
    void SetPassed(PlayerSide side);

    void RefreshBoard(BoardShown board);

    /// <summary>Draws a stone that is not yet on the board, or that it may not lie there.</summary>
    void PutTempStone(int row, int col, StoneColor color, bool isValid, bool isTransparent, bool withCrossLine);

    /// <summary>The pad that moves, confirms and drops a stone, in place of the menu.</summary>
    void SetBottomTab(bool showsMovePad);

    void SetGameMenuBtnSelect(GameMenuButton button, bool isSelected);

    // Judgements, and trying moves

    /// <param name="owners">361 characters, row by row: 1 black's, 2 white's, 0 nobody's.</param>
    void ShowTrendPoints(string owners, int boardSize);

    void HideAllTrendPoints();

    void SetPosjudementStr(JudgementForm form);

    void HidePosJudegementStr();

    /// <summary>Whether moves may be tried during the game.</summary>
    void SetCanShiXia(bool canTry);

    void ChangeStopAiStudyText(string text);

    /// <summary>Whether the game has the AI's hints, and its judgement of the chances.</summary>
    void OfferAi(bool analysis);

    // The end

    /// <summary>Shows who has won, and then goes on.</summary>
    void WaitWinnerEndVideosThen(StoneColor winner, Action then, EndVideos? videos = null);
}
