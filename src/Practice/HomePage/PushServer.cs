using proto.system_notice;

namespace Mochuan.Practice.HomePage;

/// <summary>Notifications. They reach a user who is online, so registrations need not be kept.</summary>
static class PushServer
{
    public static void AddTo(PracticeContext practice)
    {
        practice.Web.Add("/qiv_push/FetchJPushRegistrationCfg", _ => new JsonObject { ["result"] = 0, ["is_registration"] = 0 });
        foreach (var report in new[] { "JPushRegistrationReport", "ClientPushEnableReport", "ClientPushClickReport" })
            practice.Web.Add("/qiv_push/" + report, _ => new JsonObject { ["result"] = 0 });
    }

    /// <param name="text">In Simplified Chinese.</param>
    public static void InviteToRoom(PracticeContext practice, long uid, string text, proto.game.RoomKey key)
    {
        var room = new JsonObject
        {
            ["servertype"] = $"{key.server_type}",
            ["serverid"] = $"{key.server_id}",
            ["roomid"] = $"{key.room_id}",
            ["createtime"] = $"{key.create_time}",
        };
        var message = new JsonObject
        {
            ["title"] = practice.Translate(uid, "直播预告"),
            ["content"] = practice.Translate(uid, text),
            ["extras"] = new JsonObject { ["messageid"] = "1", ["data"] = room.ToJsonString() },
        };
        practice.Gateway.Server(Servers.SVR_TYPE_QIV_PUSH)
            .Push(uid, PushMessageId.Notification, new SystemMessageNotify { message = message.ToJsonString() });
    }
}
