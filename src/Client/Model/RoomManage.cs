namespace Mochuan.Client.Model;

/// <summary>The rooms of the running client, one of each kind, made on first use.</summary>
public sealed class RoomManage : SingletonBase<RoomManage>
{
    PlayRoom? playRoom;

    public static PlayRoom PlayRoomInst => Inst.playRoom ??= new();

    /// <summary>Every game of the user gets a fresh room.</summary>
    public static void ResetPlayRoomInst() => Inst.playRoom = null;
}
