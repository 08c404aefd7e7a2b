namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The hint at the place in a live room where players are backed.</summary>
public static class LiveQianyiTIps
{
    public const string Preference = "Live_QianyiTips_State1";

    public static void Show(double x, double y) => OneTimeHint.Show(Preference, new(x, y), "在这里支持您看好的棋手");
}
