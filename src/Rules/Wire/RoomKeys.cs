namespace Mochuan.Rules;

/// <summary>Keys of rooms are compared by their four values; an absent one counts as 0.</summary>
public static class RoomKeys
{
    /// <summary>Most messages name a room in four fields of their own.</summary>
    public static RoomKey Of(int? serverType, int? serverId, int? roomId, long? created) =>
        new() { server_type = serverType, server_id = serverId, room_id = roomId, create_time = created };

    public static bool IsSame(this RoomKey? one, RoomKey? other) => one is not null && other is not null && Values(one) == Values(other);

    public static bool IsEmpty(this RoomKey? key) => key is null || Values(key) == default;

    /// <summary>Tells rooms apart; parts that are not set stay empty.</summary>
    public static string InText(this RoomKey key) => $"_{key.server_type}_{key.server_id}_{key.room_id}_{key.create_time}";

    public static Common.RoomKey TransferRoomKey(this RoomKey key) => new()
    {
        svr_type = key.server_type ?? 0,
        svr_id = key.server_id ?? 0,
        room_id = key.room_id ?? 0,
        create_time = key.create_time ?? 0,
    };

    public static RoomKey TransferRoomKey(this Common.RoomKey key) => new()
    {
        server_type = key.svr_type ?? 0,
        server_id = key.svr_id ?? 0,
        room_id = key.room_id ?? 0,
        create_time = key.create_time ?? 0,
    };

    static (int, int, int, long) Values(RoomKey key) => (key.server_type ?? 0, key.server_id ?? 0, key.room_id ?? 0, key.create_time ?? 0);
}
