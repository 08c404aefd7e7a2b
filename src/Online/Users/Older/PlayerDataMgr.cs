namespace Mochuan.Online;

/// <summary>The two players at a table of the older lobby, by the seat in which the user sees them: 0 the own, 1 the other.</summary>
public sealed class PlayerDataMgr : SessionSingleton<PlayerDataMgr>
{
    const int GuestAccount = 3;
    const byte Male = 1, Female = 2;

    readonly PlayerDataVO?[] seated = new PlayerDataVO?[2];

    public int GetSelfPlayerId => GetPlayerByViewSeatEx(0).playerId;

    public int GetOppoentPlayerId => GetPlayerByViewSeatEx(1).playerId;

    /// <summary>Some servers send a number, others a letter.</summary>
    public static byte GetGender(int genderId) => genderId is Female or 'F' ? Female : Male;

    public void AddPlayerByViewSeat(int viewSeat, PlayerDataVO player) => seated[viewSeat] = player;

    /// <summary>Until a table says otherwise, the signed-in user has the own seat and nobody the other.</summary>
    public PlayerDataVO GetPlayerByViewSeatEx(int viewSeat) => seated[viewSeat] ?? (viewSeat == 0 ? PlayerDataVO.From(UserInfoData.Inst.Self) : new());

    /// <summary>0 when nobody has this seat of the server's.</summary>
    public uint GetPlayerUinBySeatId(int seat) => seated.LastOrDefault(player => player?.seatId == seat)?.playerUin ?? 0;

    public void ResetAllPlayerData() => Array.Clear(seated);

    /// <summary>The user never leaves the own seat this way.</summary>
    public void RemovePlayerByPlayerId(int id)
    {
        if (GetOppoentPlayerId == id)
            seated[1] = null;
    }

    /// <summary>0 also when nobody has this seat of the server's.</summary>
    public int GetPlayerViewSeatIdBySeatId(int seat) => Math.Max(0, ViewSeatOf(seat));

    public bool IsSelf(int seat) => ViewSeatOf(seat) == 0;

    /// <summary>An empty record when nobody has the id.</summary>
    public PlayerDataVO GetPlayerByPlayeId(int id) => seated.LastOrDefault(player => player?.playerId == id) ?? new();

    public void SetSelfPlayerStatus(PLAYER_STATUS status) => seated[0] = GetPlayerByViewSeatEx(0) with { playerClientStatus = status };

    public void SetPlayerBexaBeanNumByPlayerId(int id, long beans)
    {
        if (Array.FindIndex(seated, player => player?.playerId == id) is >= 0 and var viewSeat)
            seated[viewSeat] = GetPlayerByViewSeatEx(viewSeat) with { bexaBeanNum = beans };
    }

    public void SetSelfDiamondAndBexaBean(int diamonds, long beans) =>
        seated[0] = GetPlayerByViewSeatEx(0) with { diamondNum = diamonds, bexaBeanNum = beans };

    /// <summary>The older lobby sends its texts in buffers of a fixed size.</summary>
    public void SetSelfInfo(int genderId, byte[] nickName, byte[] headPicUrl) => seated[0] = GetPlayerByViewSeatEx(0) with
    {
        gender = GetGender(genderId),
        nickName = TextOf(StringHelper.FliterInvalidString(nickName)),
        headPicUrl = TextOf(headPicUrl),
    };

    public void SetGuestInfo(int viewSeat)
    {
        var player = GetPlayerByViewSeatEx(viewSeat);
        seated[viewSeat] = player with { accountType = GuestAccount, gender = Male, nickName = $"V{player.playerUin}", headPicUrl = "" };
    }

    int ViewSeatOf(int seat) => Array.FindLastIndex(seated, player => player?.seatId == seat);

    internal static string TextOf(byte[] buffer) => Encoding.UTF8.GetString(buffer, 0, StringHelper.GetByteArrayLenth(buffer));
}
