namespace Mochuan.Client.Web;

public sealed partial class GameUrlConfigManager
{
    /// <summary>A field of an address, followed by what parts it from the next.</summary>
    public static string MakeUrlParam(string key, string value, string end) => $"{key}={value}{end}";
}
