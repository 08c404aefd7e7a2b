using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Lad;

/// <summary>The link that leads into a friends' room.</summary>
public static class LADInvitation
{
    const int Version = 3000, ShowType = 20, ShareType = 10, LongestKey = 64;

    static readonly string Prefix = $"{Version}:";

    static LADInviteData Room => LADInviteData.Inst;

    public static void Share() => ShareView.ShowLink(
        kind: "",
        Title(Self.nickName, Self.dan, Room.GetLevelString()),
        Room.GetLevelString() + StrUtil.GetStr("，每题") + Room.GetCurrentTimeString(),
        MakeLADInviteUrl());

    public static string MakeLADInviteUrl() => ShareManager.Link(
        GameUrlConfigManager.Inst.InviteH5ShareURL,
        0, 0, StrUtil.GetStr("【死活题对战】"), Self.uid, 0, 0, 0, GetInviteJson(), ShareType, CorvinCommon.GetClientType, Room.RoomKey);

    /// <summary>False for a link of another kind.</summary>
    internal static bool OpenLADInviteTip(AppLink link)
    {
        var payload = link[AppLink.GameData];
        if (!payload.StartsWith(Prefix, StringComparison.Ordinal))
            return false;
        if (CGIMaker.ReadInvite(payload, Prefix) is not { typedesc: { Length: > 0 and <= LongestKey } key } invite
            || invite.limit < 0 || invite.limit >= LADInviteData.LevelList.Length)
            Tips.Show(StrUtil.GetStr("进房失败"));
        else if (SceneMgr.Inst.IsPlaying)
            Tips.Show(StrUtil.GetStr("请先结束当前对局"));
        else if (invite.dwSrcUin != Self.uid)
            NewAlert.Confirm(
                Title(StringHelper.GetNickName(invite.nickname ?? "", 16), invite.grade, StrUtil.GetStr(LADInviteData.LevelList[invite.limit].Name)),
                () => Accept(key));
        return true;
    }

    static void Accept(string key)
    {
        if (ZadaruvQuestionData.Inst.Result.room_id is not null)
            ZadaruvQustionGameSvrCommand.ExitRoomRequest();
        LADSvrCommand.EnterInviteRoomRequest(key);
    }

    static string Title(string name, int grade, string level) =>
        $"{StrUtil.GetStr("【死活题对战】")}{name}[{UIHelper.GetGradeString(grade)}]{StrUtil.GetStr(" 邀你来战 | ")}{level}";

    static string GetInviteJson() => Prefix + JsonSerializer.Serialize(
        new MsgCGIInvite
        {
            version = Version,
            showtype = ShowType,
            nickname = Self.nickName,
            grade = Self.dan,
            typedesc = Room.RoomKey,
            time = Room.curTime,
            limit = Room.curLevel,
            dwSrcUin = Self.uid,
            dateid = [0, 0, 0, 0],
        },
        MsgCGIInvite.Json.Default.MsgCGIInvite);
}
