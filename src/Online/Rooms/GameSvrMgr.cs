using System.Buffers.Text;
using proto.ai_svr;

namespace Mochuan.Online;

/// <summary>Where the user's game runs, and the record that it becomes. A finished game's values stay until the next one.</summary>
public sealed class GameSvrMgr : SessionSingleton<GameSvrMgr>
{
    RoomKey key = new();

    /// <summary>The room still exists, as far as is known.</summary>
    public bool HasRoomKey { get; private set; }

    public int Server_type => key.server_type ?? 0;

    public int Server_id => key.server_id ?? 0;

    /// <summary>The id under which the game's record and its analyses are stored.</summary>
    public ulong Chess_id { get; private set; }

    /// <summary>The request that last began a game against the AI: it begins another one just like it, also after a restart of the client.</summary>
    public PlayAgainstAiByGradeRequest? playAgainstAiByGradeRequest
    {
        get => World.Preferences.GetText(LastAiRequest) is { Length: > 0 } kept && Base64.IsValid(kept)
            ? NetMessage.DecodeProto<PlayAgainstAiByGradeRequest>(Convert.FromBase64String(kept))
            : null;
        set => World.Preferences.SetText(LastAiRequest, value is null ? "" : Convert.ToBase64String(NetMessage.EncodeProto(value)));
    }

    static string LastAiRequest => $"LastAiRequest{UserInfoData.Inst.Self.uid}";

    /// <summary>A room that the user is about to enter, or comes back to.</summary>
    public void SetGameInfo(RoomKey room) => (key, HasRoomKey) = (room, true);

    /// <summary>The room as it describes itself.</summary>
    public void SetGameInfo(RoomKey room, ulong chess_id)
    {
        SetGameInfo(room);
        Chess_id = chess_id;
    }

    public void ClearRoomKey() => (key, HasRoomKey) = (new(), false);

    /// <summary>A copy for a request.</summary>
    public RoomKey GetRoomKey() => RoomKeys.Of(Server_type, Server_id, key.room_id ?? 0, key.create_time ?? 0);

    /// <summary>Whether a message is about this game; one without a room is.</summary>
    public bool IsCurrentRoom(RoomKey? room) => room is null || room.IsSame(key);
}
