namespace Mochuan.Client.App;

/// <summary>Tells why the older lobby has refused a chat line.</summary>
static class OnChatMsgRspCommand
{
    static readonly Dictionary<int, string> Refusals = new()
    {
        [12111] = "用户已被禁言",
        [12115] = "对局数小于5局，不能发送消息",
        [12116] = "鸿川游戏信用分过低，不能发送消息",
        [12117] = "内容不合规，消息发送失败",
    };

    public static void Execute(int result)
    {
        if (result == 0)
        {
            AppData.Inst.IsSilenced = false;
        }
        else if (Refusals.TryGetValue(result, out var reason))
        {
            AppData.Inst.IsSilenced = true;
            NewAlert.ShowAlert(StrUtil.GetStr(reason), AlertType.Ok);
        }
        else
        {
            Log.Error($"Unhandled result of a chat line: {result}");
        }
    }
}
