namespace Mochuan.Client.App;

/// <summary>A player as the older rooms and profile pages show one.</summary>
public sealed record PlayerDataVO
{
    public int playerId { get; init; } = -1;

    public uint playerUin { get; init; }

    public uint playerPcUid { get; init; }

    /// <summary>The seat as the server counts; -1 for none.</summary>
    public int seatId { get; init; } = -1;

    public int clientType { get; init; }

    public int accountType { get; init; }

    public int diamondNum { get; init; }

    public long bexaBeanNum { get; init; }

    public PLAYER_STATUS playerClientStatus { get; init; } = PLAYER_STATUS.NotLoginQSDK;

    public string nickName { get; init; } = "";

    public string userName { get; init; } = "";

    public string headPicUrl { get; init; } = "";

    public byte gender { get; init; }

    public int country { get; init; } = 86;

    public int mark { get; init; }

    public int occupation { get; init; }

    public int nGrade { get; init; }

    public int suregrade { get; init; }

    public int nWin { get; init; }

    public int nLose { get; init; }

    /// <summary>A fraction with two decimal places; 0 without games.</summary>
    public double nWinRate => nWin == 0 ? 0 : Math.Round((double)nWin / (nWin + nLose), 2, MidpointRounding.AwayFromZero);

    public string szRecent { get; init; } = "";

    /// <summary>As <see cref="User.nCondition"/>.</summary>
    public IReadOnlyList<int> nCondition { get; init; } = new int[4];
}
