namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A notice that may come over any screen. There is one at a time: the one that it replaces reports nothing.</summary>
public sealed class GlobalBox : SingletonBase<GlobalBox>
{
    readonly Held<NewAlert> open = new();

    public enum EnumBoxType
    {
        OK,
        OKCancel,

        /// <summary>A banner that goes by itself and reports nothing.</summary>
        Ring,
    }

    /// <summary>The callback runs when the notice is closed, by its button or the back key.</summary>
    public static void OnShowGameUI(string text, Action? callBack = null) => OnShowGameUI(text, _ => callBack?.Invoke(), EnumBoxType.OK);

    /// <summary>The back key answers OK.</summary>
    public static void OnShowGameUI(string text, Action<BaseBox.EnumButtonClick> callBack, EnumBoxType type)
    {
        DestroyLogOut();
        if (type == EnumBoxType.Ring)
        {
            Tips.ShowWhite(text);
            return;
        }
        var alert = Inst.open.Value = NewAlert.ShowAlert(text, type == EnumBoxType.OK ? AlertType.Ok : AlertType.OK_CANCEL, callBack);
        alert.Dismissed = () => callBack(BaseBox.EnumButtonClick.OK);
    }

    public static void DestroyLogOut() => Inst.open.Value?.Close();
}
