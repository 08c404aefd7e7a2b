using proto.challenge_mgr;
using static proto.challenge_mgr.CHALLENGE_USER_STATE;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The arena's bar on the play screen and in the live room: the countdown, the challengers, and what the user can do.</summary>
public sealed class ChallengeStatusView(Template panel) : Component
{
    public const double SecondsBetweenRefreshes = 10;

    readonly ChallengeController arena = ChallengeController.Inst;
    Common.RoomKey? _room_key;
    Game game = new();
    DelayedCall? refresh;

    ChallengeModel Model => arena.Model;

    public static string StateText(CHALLENGE_USER_STATE state) => StrUtil.GetStr(state switch
    {
        REGISTERED => "已报名",
        CHALLENGING => "攻擂中",
        BEING_CHALLENGED => "守擂中",
        WAITING_TO_BE_CHALLENGED => "等待挑战",
        WAITING_TO_BE_CHALLENGED_QUIT => "弃权",
        CHALLENGE_OVER => "已结束",
        _ => "攻擂",
    });

    /// <summary>What a click binds the user to; the game opens by itself.</summary>
    public static void ShowTip(Button button, CHALLENGE_USER_STATE state) =>
        ToolTip.SetTip(button, state == UNREGISTER ? StrUtil.GetStr("报名后若被抽中，对局立即开始") : "");

    /// <summary>The crown of a side shows the wins in a row of its player, if that is the holder.</summary>
    public static void SetChallengeWin(Template mark, PlayerInfo player)
    {
        mark.IsVisible = GameData.Inst is { ChampionCount: > 0 } data && data.ChampionUid == player.id;
        mark.Child<IconText>("Wins").Text = $"{GameData.Inst.ChampionCount}";
    }

    /// <summary>Follows the room if this is an arena game, and hides otherwise.</summary>
    public void Show(Game shown, proto.game.RoomKey room)
    {
        game = shown;
        if (!game.rule.IsArena)
            Follow(null);
        else if (!room.IsSame(_room_key?.TransferRoomKey()))
            Follow(room.TransferRoomKey());
        Draw();
    }

    protected override void OnCreated()
    {
        panel.OnClick("StatusButton", OnStatusButtonClick);
        panel.OnClick("OnLineButton", OpenUserList);
        arena.WhenChanged(this, Draw);
        this.Listen(eEventType.OnQGWChannelConnected, _ => Follow(_room_key));
        Follow(null);
    }

    protected override void OnUpdate()
    {
        if (_room_key is not null)
            ShowCountdown();
    }

    void Follow(Common.RoomKey? room)
    {
        _room_key = room;
        panel.Classes.Set("hidden", room is null);
        refresh?.Stop();
        if (room is null)
            return;
        Model.State = UNREGISTER;
        refresh = Repeat(0, SecondsBetweenRefreshes, () => ResponseInfo(room));
        arena.GetNextGameRemainTime(room);
        arena.GetSelectedProbability(room);
    }

    void ResponseInfo(Common.RoomKey room)
    {
        if (Model.State == CHALLENGE_OVER)
            return;
        arena.GetRegisterCount(room);
        arena.GetUserState(room);
    }

    void Draw()
    {
        panel.Child<IconText>("OnLineNumber").Text = StrUtil.GetStr("{0}人", Model.RegisterCount);
        panel.Say("state", StateText(Model.State));
        panel.Say("rate", $"{Model.Probability / 100}%");
        panel.Child<TextBlock>("rate").IsVisible = Model.State == REGISTERED;
        var button = panel.Child<Button>("StatusButton");
        button.Classes.Set("primary", Model.State == UNREGISTER);
        ShowTip(button, Model.State);
        ShowCountdown();
    }

    void ShowCountdown() => panel.Say("ChallengeTextTime",
        Model.SecondsLeft > 0 ? StrUtil.GetStr("攻擂报名中 ({0}S)", (int)Model.SecondsLeft)
        : StrUtil.GetStr(Model.State == CHALLENGE_OVER ? "已结束" : game.isInGame ? "擂台赛" : "攻擂报名中"));

    void OnStatusButtonClick()
    {
        if (Model.State == UNREGISTER)
            arena.Register(_room_key!);
        else if (Model.State == REGISTERED)
            Tips.Show(StrUtil.GetStr("您下一场攻擂概率为{0}", $"{Model.Probability / 100}%"));
        else if (Model.State == WAITING_TO_BE_CHALLENGED_QUIT)
            arena.AskToGiveUp(_room_key!);
        else
            OpenUserList();
    }

    void OpenUserList() => AppUIManager.Inst.OpenFGUIByWindow(new ChallengeUserListPage(_room_key!));
}
