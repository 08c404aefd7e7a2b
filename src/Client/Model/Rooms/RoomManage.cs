namespace Mochuan.Client.Model;

/// <summary>The rooms of the running client, one of each kind.</summary>
public sealed class RoomManage : SingletonBase<RoomManage>
{
    PlayRoom? playRoom;
    LADRoom? ladRoom;
    readonly ChessbookRoom chessbookRoom = new();
    readonly RefBookRoom refBookRoom = new();
    readonly LiveRoom liveRoom = new();
    readonly ZadaruvRoom zadaruvRoom = new();

    public static PlayRoom PlayRoomInst => Inst.playRoom ??= new();

    /// <summary>Every game of the user gets a fresh room.</summary>
    public static void ResetPlayRoomInst() => Inst.playRoom = null;

    public static LADRoom getLADRoom => Inst.ladRoom ??= new();

    /// <summary>Every problem gets a fresh room.</summary>
    public static LADRoom GetNewLADRoom() => Inst.ladRoom = new();

    public static ChessbookRoom getChessbookRoom => Inst.chessbookRoom;
    public static RefBookRoom getRefBookRoom => Inst.refBookRoom;
    public static LiveRoom getLiveRoom => Inst.liveRoom;
    public static ZadaruvRoom ZadaruvRoom => Inst.zadaruvRoom;
}
