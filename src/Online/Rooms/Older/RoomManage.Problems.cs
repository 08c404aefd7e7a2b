namespace Mochuan.Online;

/// <summary>The room of a problem.</summary>
public sealed partial class RoomManage
{
    ZadaruvRoom? zadaruvRoom;

    public static ZadaruvRoom ZadaruvRoom => Inst.zadaruvRoom ??= new();
}
