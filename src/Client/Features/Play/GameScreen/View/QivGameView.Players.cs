using Mochuan.Client.Features.Guess;

namespace Mochuan.Client.Features.Play;

/// <summary>The room's texts, the two players with their clocks, and what stands between them.</summary>
public sealed partial class QivGameView
{
    Pages seated = null!, walkPaly = null!, leftIsOffline = null!, rightIsOffline = null!, userInfoDisplay = null!, centerType = null!;
    SupportBar support = null!;
    StoneColor ownColor;

    public void InitThisCombactInfo(string title, string roomNumber, string rule, string komi)
    {
        Root.Say("LiveTitle", title);
        Root.Say("DetailsRuleText", rule);
        Root.Say("DetailsTieMuText", komi);
        Root.Say("DetailsRoomNumberText", StrUtil.GetStr("房间{0}", roomNumber));
    }

    public void InitUserInfoDetial(PlayerBlock left, PlayerBlock right, StoneColor ownColor)
    {
        this.ownColor = ownColor;
        seated.Page = 1;
        Root.ShowPlayers(left, right, ownColor);
        Root.Child<Picture>("LeftContry").Address = GlobalResManager.GetFguiCountryIconID(left.Country);
        Root.Child<Picture>("RightContry").Address = GlobalResManager.GetFguiCountryIconID(right.Country);
        history.SetNames(NameOn("Left"), NameOn("Right"));

        string NameOn(string side) => Root.Child<TextBlock>(side + "UserName").Text ?? "";
    }

    public void SetUserInfoHide(bool isOpponentHidden)
    {
        userInfoDisplay.Page = isOpponentHidden ? 0 : 1;
        history.SetUserInfoHide(isOpponentHidden);
    }

    public void OnWhoIsOffLine(PlayerSide side) => Offline(side).Page = 1;

    public void OnWhoIsOnLine(PlayerSide side) => Offline(side).Page = 0;

    public void SetRightOffLineTime(int seconds) => Root.Say("RightOfflineTime", StrUtil.GetStr("{0}s", seconds));

    public void SetThisTurnRoundInfo(PlayerSide side, string time, string periods, ClockPhase phase)
    {
        var name = side == PlayerSide.Own ? "Left" : "Right";
        Root.Say(name + "TimeText", time);
        Root.Say(name + "Limit", periods);
        var looks = Root.Child<Border>(name + "Clock").Classes;
        looks.Set("byoyomi", phase is ClockPhase.ByoYomi or ClockPhase.LastSeconds);
        looks.Set("urgent", phase == ClockPhase.LastSeconds);
    }

    /// <summary>Marks the player whose last turn was a pass.</summary>
    public void SetPassed(PlayerSide side) => Root.Pages("Passed").Page = (int)side;

    public void SetTimeBj(PlayerSide toMove)
    {
        walkPaly.Page = (int)toMove;
        ShowHoverStone();
    }

    public void SetCurRoundNum(int round)
    {
        Root.Say("CurRound", $"{round}");
        Root.Say("CurRoundUnit", StringHelper.WithoutNumber("{0}手", round));
    }

    public void SetGameType(CenterType type)
    {
        centerType.Page = (int)type;
        support.IsOffered = type == CenterType.Support;
    }

    public void SetChiZiInfo(string goal, int ownCaptures, int opponentCaptures, string time)
    {
        Root.Say("ChiZiTitle", goal);
        Root.Say("LeftChiZiCount", ownCaptures.ToString());
        Root.Say("RightChiZiCount", opponentCaptures.ToString());
        Root.Say("ChiZiTimeText", time);
    }

    void BindPlayers(Template root)
    {
        seated = root.Pages("Seated");
        seated.Page = 0;
        walkPaly = root.Pages("WalkPaly");
        leftIsOffline = root.Pages("LeftIsOffline");
        rightIsOffline = root.Pages("RightIsOffline");
        userInfoDisplay = root.Pages("UserInfoDisplay");
        centerType = root.Pages("CenterType");
        support = Object.Add(new SupportBar(root.Child<Template>("guessGroup"), () => ownColor));
        root.OnClick("LeftAvatar", () => QivGameController.OnClickAvatar(PlayerSide.Own));
        root.OnClick("RightAvatar", () => QivGameController.OnClickAvatar(PlayerSide.Opponent));
        root.OnClick("RightAvatarHide", () => Tips.Show(StrUtil.GetStr("前{0}手不可查看对手信息", QivGameController.HideUserRound - 1)));
    }

    Pages Offline(PlayerSide side) => side == PlayerSide.Own ? leftIsOffline : rightIsOffline;
}
