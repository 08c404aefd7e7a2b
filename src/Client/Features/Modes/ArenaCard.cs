using Mochuan.Client.Features.FlyCutter;
using Watchers = Mochuan.Client.Features.Play.UserListRoom.Controller;

namespace Mochuan.Client.Features.Modes;

/// <summary>The way into the arena's live room, with when it begins or how many watch.</summary>
sealed class ArenaCard(Template screen) : Component
{
    const int SecondsBetweenCounts = 5;

    Common.RoomKey? room;

    protected override void OnCreated() => screen.OnClick("ChallengeButton", ChallengeBtnClick);

    protected override void OnStarted() => LookForRoom(_ => { });

    static string StartText(long start) => StrUtil.GetStr(start > 0 ? "{0}开赛" : "未开赛", UtilityTools.GetClockTime(start));

    async void LookForRoom(Action<Common.RoomKey?> found)
    {
        if (await ChallengeController.GetChallengeRoomInfo(this) is not { Reply: { } info })
            return;
        if (room is null && info.room_key is not null)
            Repeat(0, SecondsBetweenCounts, ResponseUserCount);
        room = info.room_key;
        screen.Pages("Arena").Page = room is null ? 0 : 1;
        screen.Say("ChallengeStartTime", room is not null ? StrUtil.GetStr("已开赛") : StartText(info.next_room_timestamp_s ?? 0));
        found(room);
    }

    async void ResponseUserCount()
    {
        Watchers.Inst.SetParam(room!);
        if (await Watchers.Inst.RequestUserCount(this) is { Reply: { } count })
            screen.Say("ChallengePeople", $"{count.total_user_cnt ?? 0}");
    }

    /// <summary>It may have opened since the page has, or the page has heard nothing of it.</summary>
    void ChallengeBtnClick()
    {
        if (room is null)
            LookForRoom(Enter);
        else
            Enter(room);
    }

    static void Enter(Common.RoomKey? open)
    {
        if (open is null)
            Tips.Show(StrUtil.GetStr("未开赛"));
        else
            Entrances.Open.LiveRoom(open.TransferRoomKey());
    }
}
