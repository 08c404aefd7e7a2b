namespace Mochuan.Client.Features.Profile;

/// <summary>The hint at the picture on the player's own page.</summary>
public static class QianyiTips
{
    public enum ShowScene
    {
        Main = 0,
        UserInfo = 1,
    }

    /// <summary>The home page has nothing to point at any more.</summary>
    public static void Show(double x, double y, ShowScene showScene = ShowScene.Main)
    {
        if (showScene == ShowScene.UserInfo)
            OneTimeHint.Show("UserInfo_QianyiTips_State1", new(x, y), "点击头像即可更换");
    }
}
