using Stone = Mochuan.Client.Ui.Board.Stone;

namespace Mochuan.Client.Features.Play;

/// <summary>What the screens of a game show alike, in elements of the same names.</summary>
static class GameTemplate
{
    /// <summary>The user stands on the left, whatever the colours.</summary>
    public static void ShowPlayers(this Template screen, PlayerBlock left, PlayerBlock right, StoneColor ownColor)
    {
        var own = ownColor == StoneColor.SC_BLACK ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
        screen.ShowPlayer("Left", left, own);
        screen.ShowPlayer("Right", right, ChessUtil.GetOpponentStone(own));
    }

    public static void Show(this RezovEvBoard board, BoardShown shown)
    {
        board.InitBoard(shown.Lines, RezovEvBoard.BoardStyle.Rocky, XmlSetting.Inst.m_AxisPlayerState);
        board.RefreshBoard(shown.Cells, shown.Lines, shown.IsTry, shown.StartRound, shown.LastRound, shown.Numbered, shown.NumberCount);
    }

    public static void ShowTrendPoints(this RezovEvBoard board, string owners, int boardSize)
    {
        for (var row = 0; row < boardSize; row++)
            for (var col = 0; col < boardSize; col++)
            {
                var owner = owners.ElementAtOrDefault(row * BoardSize.BS_MAX + col) - '0';
                board.ShowTrendPoint(owner is 1 or 2 && board.CanShowTrends(owner, row, col) ? owner : 0, row, col);
            }
    }

    public static void ShowPlayer(this Template screen, string side, PlayerBlock player, StoneColor stone)
    {
        screen.Say(side + "UserName", player.Name);
        screen.Say(side + "Garde", player.Grade);
        screen.Child<Stone>(side + "Chess").Color = (int)stone;
        UserInfoHelp.ApplyPlayerAuth(screen.Child<Picture>(side + "Badge"), player.Badge);
        var avatar = screen.Child<Picture>(side + "Avatar");
        avatar.Address = player.Avatar;
        UserInfoHelp.SetAvatarVipType(avatar, player.MemberType, player.MemberExpireTime);
    }
}
