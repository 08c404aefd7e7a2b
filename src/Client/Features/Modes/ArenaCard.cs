using Mochuan.Client.Features.FlyCutter;
using Watchers = Mochuan.Client.Features.Play.UserListRoom.Controller;

namespace Mochuan.Client.Features.Modes;

/// <summary>The way into the arena's live room, with when it begins or how many watch.</summary>
sealed class ArenaCard(Template screen) : Component
{
    const int SecondsBetweenCounts = 5;

    Common.RoomKey? room;

    protected override void OnCreated() => screen.OnClick("ChallengeButton", ChallengeBtnClick);

    protected override async void OnStarted()
    {
        if (await ChallengeController.GetChallengeRoomInfo(this) is not { result: 0 } info)
            return;
        room = info.room_key;
        screen.Pages("Arena").Page = room is null ? 0 : 1;
        screen.Say("ChallengeStartTime", room is not null ? StrUtil.GetStr("已开赛") : StartText(info.next_room_timestamp_s ?? 0));
        if (room is not null)
            Repeat(0, SecondsBetweenCounts, ResponseUserCount);
    }

    static string StartText(long start) => StrUtil.GetStr(start > 0 ? "{0}开赛" : "未开赛", UtilityTools.GetClockTime(start));

    async void ResponseUserCount()
    {
        Watchers.Inst.SetParam(room!);
        if (await Watchers.Inst.RequestUserCount(this) is { } count)
            screen.Say("ChallengePeople", $"{count.total_user_cnt ?? 0}");
    }

    void ChallengeBtnClick()
    {
        if (room is null)
            Tips.Show(StrUtil.GetStr("未开赛"));
        else
            Entrances.Open.LiveRoom(room.TransferRoomKey());
    }
}
