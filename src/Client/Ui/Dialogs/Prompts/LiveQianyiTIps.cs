namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The hint at the place in a live room where players are backed.</summary>
public static class LiveQianyiTIps
{
    public static void Show(double x, double y) => OneTimeHint.Show("Live_QianyiTips_State1", new(x, y), "在这里支持您看好的棋手");
}
