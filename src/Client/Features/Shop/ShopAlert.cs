namespace Mochuan.Client.Features.Shop;

/// <summary>The shop's messages, which have one button.</summary>
static class ShopAlert
{
    /// <param name="then">Runs when the user has read it.</param>
    public static void Tell(string text, Action? then = null) => NewAlert.ShowAlert(text, AlertType.Ok, _ => then?.Invoke());

    public static void Note(string text) => NewAlert.ShowAlert(text, AlertType.Ok, OkBtnText: StrUtil.GetStr("知道了"));
}
