namespace Mochuan.Client.Model;

/// <summary>A problem's room for all: each screen has its own.</summary>
public sealed partial class RoomManage
{
    ZadaruvRoom? zadaruvRoom;

    public static ZadaruvRoom ZadaruvRoom => Inst.zadaruvRoom ??= new();
}
