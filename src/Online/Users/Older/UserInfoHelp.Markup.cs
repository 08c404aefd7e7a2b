namespace Mochuan.Online;

public static partial class UserInfoHelp
{
    /// <summary>The membership's badge as markup inside a line of text.</summary>
    public static string GetFrontIcon(VipType type) => GetVipIcon(type) is { Length: > 0 } icon ? $"[img]{icon}[/img]" : "";
}
