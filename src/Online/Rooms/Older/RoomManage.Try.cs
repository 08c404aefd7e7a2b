namespace Mochuan.Online;

public sealed partial class RoomManage
{
    TryRefBookRoom? tryRefBookRoom;

    public static TryRefBookRoom GetTryRefBookRoom => Inst.tryRefBookRoom ??= new();
    public static TryRefBookRoom getNewTryRefRoom() => Inst.tryRefBookRoom = new();
}
