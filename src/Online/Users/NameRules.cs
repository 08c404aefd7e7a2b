namespace Mochuan.Online;

/// <summary>Checks a name, and gives the reason for a refusal in the player's language.</summary>
public static class NameRules
{
    const int WrongLength = 104113;

    static readonly Dictionary<int, string> Faults = new()
    {
        [104110] = "用户名已存在",
        [104112] = "存在恶意敏感词",
        [WrongLength] = "长度为空或长度超出限制",
        [104114] = "格式错误",
        [111226] = "用户名已存在",
        [111227] = "长度为空或长度超出限制",
        [111228] = "不能包含特殊字符",
        [111233] = "用户名已存在",
        [111246] = "昵称最少2个汉字或3个字符",
        [130024] = "昵称不符合规范",
    };

    /// <summary>The global name is not chosen: it is derived from the uid.</summary>
    public static string GlobalName => $"V{UserInfoData.Inst.Self.uid}";

    /// <summary>The name could not be checked. Whoever takes it hears from the service whether it will do.</summary>
    public static string Unchecked => StrUtil.GetStr("系统忙，请稍后再试");

    public static string FaultText(int result) => Faults.TryGetValue(result, out var fault) ? StrUtil.GetStr(fault) : Unchecked;

    /// <summary>Null when the name may be taken, else the reason why not. It may consist of several words.</summary>
    public static async Task<string?> FindFault(string name)
    {
        if (UtilityTools.CheckSpecial(name.Replace(" ", "")))
            return StrUtil.GetStr("不能包含特殊字符");
        if (name.Length == 0)
            return FaultText(WrongLength);
        var result = await UserInfoData.Inst.CheckUsername(name, GlobalName);
        return result == 0 ? null : FaultText(result);
    }
}
