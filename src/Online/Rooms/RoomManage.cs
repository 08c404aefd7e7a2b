namespace Mochuan.Online;

/// <summary>The rooms of the running client, one of each kind, made on first use.</summary>
public sealed partial class RoomManage : SessionSingleton<RoomManage>
{
    PlayRoom? playRoom;
    LiveRoom? liveRoom;
    ChessbookRoom? chessbookRoom;
    RefBookRoom? refBookRoom;
    LADRoom? ladRoom;

    public static PlayRoom PlayRoomInst => Inst.playRoom ??= new();
    public static LiveRoom getLiveRoom => Inst.liveRoom ??= new();
    public static ChessbookRoom getChessbookRoom => Inst.chessbookRoom ??= new();
    public static RefBookRoom getRefBookRoom => Inst.refBookRoom ??= new();
    public static LADRoom getLADRoom { get => Inst.ladRoom ??= new(); set => Inst.ladRoom = value; }

    /// <summary>Every game of the user gets a fresh room.</summary>
    public static void ResetPlayRoomInst() => Inst.playRoom = null;

    /// <summary>Every problem gets a fresh room.</summary>
    public static LADRoom GetNewLADRoom() => Inst.ladRoom = new();

    public static RefBookRoom GetNewRefRoom() => Inst.refBookRoom = new();
}
