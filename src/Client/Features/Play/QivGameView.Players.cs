using Avalonia.Controls;
using Stone = Mochuan.Client.Ui.Board.Stone;

namespace Mochuan.Client.Features.Play;

/// <summary>The room's texts, the two players with their clocks, and what stands between them.</summary>
public sealed partial class QivGameView
{
    Pages walkPaly = null!, leftIsOffline = null!, rightIsOffline = null!, userInfoDisplay = null!, centerType = null!;
    StoneColor ownColor;

    public void InitThisCombactInfo(string title, string roomNumber, string rule, string komi)
    {
        Say("LiveTitle", title);
        Say("DetailsRuleText", rule);
        Say("DetailsTieMuText", komi);
        Say("DetailsRoomNumberText", StrUtil.GetStr("房间{0}", roomNumber));
    }

    public void InitUserInfoDetial(PlayerBlock left, PlayerBlock right, StoneColor ownColor, bool isTindra)
    {
        this.ownColor = ownColor;
        ShowPlayer("Left", left);
        ShowPlayer("Right", isTindra ? right with { Avatar = "ui://CommonRes/TindraLogo", MemberType = 0 } : right);
        Root.Child<Stone>("LeftChess").Color = ownColor == StoneColor.SC_BLACK ? 1 : 2;
        Root.Child<Stone>("RightChess").Color = ownColor == StoneColor.SC_BLACK ? 2 : 1;
    }

    public void SetUserInfoHide(bool isOpponentHidden)
    {
        userInfoDisplay.Page = isOpponentHidden ? 0 : 1;
        history.SetUserInfoHide(isOpponentHidden);
    }

    public void OnWhoIsOffLine(PlayerSide side) => Offline(side).Page = 1;

    public void OnWhoIsOnLine(PlayerSide side) => Offline(side).Page = 0;

    public void SetRightOffLineTime(int seconds) => Say("RightOfflineTime", $"{seconds}s");

    public void SetThisTurnRoundInfo(PlayerSide side, string time, string periods)
    {
        var name = side == PlayerSide.Own ? "Left" : "Right";
        Say(name + "TimeText", time);
        Say(name + "Limit", periods);
    }

    public void SetTimeBj(PlayerSide toMove)
    {
        walkPaly.Page = (int)toMove;
        ShowHoverStone();
    }

    public void SetCurRoundNum(int round) => Say("CurRound", round.ToString());

    public void SetGameType(CenterType type) => centerType.Page = (int)type;

    public void SetChiZiInfo(string goal, int ownCaptures, int opponentCaptures, string time)
    {
        Say("ChiZiTitle", goal);
        Say("LeftChiZiCount", ownCaptures.ToString());
        Say("RightChiZiCount", opponentCaptures.ToString());
        Say("ChiZiTimeText", time);
    }

    void BindPlayers(Template root)
    {
        walkPaly = root.Pages("WalkPaly");
        leftIsOffline = root.Pages("LeftIsOffline");
        rightIsOffline = root.Pages("RightIsOffline");
        userInfoDisplay = root.Pages("UserInfoDisplay");
        centerType = root.Pages("CenterType");
        root.OnClick("LeftAvatar", () => controller.OnClickAvatar(PlayerSide.Own));
        root.OnClick("RightAvatar", () => controller.OnClickAvatar(PlayerSide.Opponent));
        root.OnClick("RightAvatarHide", () => Tips.Show(StrUtil.GetStr("前{0}手不可查看对手信息", controller.HideUserRound - 1)));
    }

    void ShowPlayer(string side, PlayerBlock player)
    {
        Say(side + "UserName", player.Name);
        Say(side + "Garde", player.Grade);
        Root.Child<Picture>(side + "Avatar").Address = player.Avatar;
        Root.Child<Picture>(side + "Avatar").Classes.Set("member", UserInfoHelp.GetEffectiveMemberType(player.MemberType, player.MemberExpireTime) > 0);
        Root.Child<Picture>(side + "Badge").Address = player.Badge;
        Root.Child<Picture>(side + "Contry").Address = GlobalResManager.GetFguiCountryIconID(player.Country);
    }

    Pages Offline(PlayerSide side) => side == PlayerSide.Own ? leftIsOffline : rightIsOffline;

    void Say(string name, string text) => Root.Child<TextBlock>(name).Text = text;
}
