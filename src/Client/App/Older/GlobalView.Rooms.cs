namespace Mochuan.Client.App;

public sealed partial class GlobalView
{
    /// <summary>The answer to a notice that a room could not be entered: OK signs out.</summary>
    public static void EnterRoomFailedRsp(BaseBox.EnumButtonClick result)
    {
        if (result == BaseBox.EnumButtonClick.OK)
            QLoginController.Inst.LogOut();
    }
}
