namespace Mochuan.Online.Web;

/// <summary>What the older screens show.</summary>
public sealed partial class ShowTypeManager
{
    public static ShowTypeManager GetInstance() => Inst;

    /// <summary>For a player who has chosen none.</summary>
    public string MobileDefaultHeaderUrl => config.BuiltInUrl(Avatars).Replace("{0}", "01");

    public bool isShowOrlen => config.Text("Orlenfupan/showOrlenfupan@ishow") == "0";
}
