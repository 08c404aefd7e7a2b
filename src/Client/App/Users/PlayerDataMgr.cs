namespace Mochuan.Client.App;

/// <summary>The two players at a table of the older lobby, by the seat in which the user sees them: 0 the own, 1 the other.</summary>
public sealed class PlayerDataMgr : SessionSingleton<PlayerDataMgr>
{
    readonly PlayerDataVO?[] seated = new PlayerDataVO?[2];

    public void AddPlayerByViewSeat(int viewSeat, PlayerDataVO player) => seated[viewSeat] = player;

    /// <summary>Until a table says otherwise, the signed-in user has the own seat and nobody the other.</summary>
    public PlayerDataVO GetPlayerByViewSeatEx(int viewSeat) => seated[viewSeat] ?? (viewSeat == 0 ? From(UserInfoData.Inst.Self) : new());

    /// <summary>0 when nobody has this seat of the server's.</summary>
    public uint GetPlayerUinBySeatId(int seat) => seated.LastOrDefault(player => player?.seatId == seat)?.playerUin ?? 0;

    public void ResetAllPlayerData() => Array.Clear(seated);

    static PlayerDataVO From(User user) => new()
    {
        playerUin = user.gameuin,
        playerPcUid = user.uid,
        nickName = user.nickName,
        userName = user.userName,
        headPicUrl = user.avatar_url,
        gender = user.gender,
        country = user.country,
        mark = user.mark,
        occupation = user.occupation,
        nGrade = user.dan,
        suregrade = user.suregrade,
        nWin = user.totalwin,
        nLose = user.totallost,
        szRecent = user.recent,
        nCondition = user.nCondition,
    };
}
