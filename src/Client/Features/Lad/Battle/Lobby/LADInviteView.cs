namespace Mochuan.Client.Features.Lad;

/// <summary>The room in which friends gather for a battle.</summary>
public sealed class LADInviteView : BattleScreen
{
    const int Seats = 4;

    double startGameTimeLeft;

    public override string SceneName => SceneType.LADInviteScene;

    static LADInviteData Data => LADInviteData.Inst;

    static bool HasEnoughPlayers => Data.RoomPlayerInfoList.Count > 1;

    public override void OnEscapeKeyBack()
    {
        if (Data.IsHost)
            NewAlert.Confirm(StrUtil.GetStr("确定取消比赛吗？"), LADSvrCommand.ExitInviteRoomRequest);
        else
            LADSvrCommand.ExitInviteRoomRequest();
    }

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.OnClick("CancelGame_host", OnEscapeKeyBack);
        root.OnClick("ExitGame", OnEscapeKeyBack);
        root.OnClick("startGame_host", () => Start(() => NewAlert.ShowAlert(StrUtil.GetStr("房间人数不足，无法开始比赛"), AlertType.Ok)));
        root.OnClick("InviteBtn", LADInvitation.Share);
        this.Listen(eEventType.LADInviteRoom_Enter, _ => Refresh());
        Refresh();
        if (Data.IsHost)
            Tips.Show(StrUtil.GetStr(" 房间已开好，赶快邀请好友来战吧！"));
    }

    protected override void OnUpdate()
    {
        if (startGameTimeLeft < 0)
            return;
        startGameTimeLeft -= World.DeltaTime;
        ShowCountDown();
        if (startGameTimeLeft < 0)
            Start(() => LADChoiceView.Open(StrUtil.GetStr("无人接受邀请，对战房间已取消")));
    }

    static void Start(Action whenAlone)
    {
        if (HasEnoughPlayers)
            LADSvrCommand.StartInviteRoomRequest();
        else
            whenAlone();
    }

    void Refresh()
    {
        startGameTimeLeft = Data.RoomLeftTime;
        ShowCountDown();
        Root.Pages("HostOrGuest").Page = Data.IsHost ? 0 : 1;
        Root.Say("RoomHost", Data.HostName);
        Root.Say("RoomRule", StrUtil.GetStr("{0}-{1}", Data.GetLevelString(), Data.GetCurrentTimeString()));
        var seats = Enumerable.Range(0, Seats).Select(seat => (Seat: seat, Player: Data.RoomPlayerInfoList.ElementAtOrDefault(seat)));
        Root.Child<ItemsControl>("playerList").ShowRows(seats, "ui://CommonRes/PersonRow", (row, seat) =>
        {
            var player = seat.Player;
            row.IsHitTestVisible = row.Child<Button>("row").Focusable = false;
            row.Child<Picture>("avatar").Address = player is null ? "" : StringHelper.Either(player.avatar_url, "ui://CommonRes/avatar_1");
            row.Say("name", player is null ? StrUtil.GetStr("等待加入") : player.nickname);
            row.Say("grade", player is null ? "" : UIHelper.GetGradeString(player.grade ?? 0));
            row.SetGObjectVisble("note", false);
            row.Pages("IsFree").Page = player is null ? 1 : 0;
        });
    }

    void ShowCountDown() => Root.Say("startGameCountDown", TimeSpan.FromSeconds(Math.Max(startGameTimeLeft, 0)).ToString(@"m\:ss", CultureInfo.InvariantCulture));
}
