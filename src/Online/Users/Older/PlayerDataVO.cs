/*
 * Holds an immutable snapshot of one player, built by the two From methods out of a service
 * message or a User. With lays the mobile lobby's data over an existing snapshot and returns a
 * copy, in which seat, country and userName stay as they were. PlayerDataMgr keeps a snapshot per
 * view seat and changes a player by putting a copy in its place, so a reference taken earlier does
 * not show later changes.
 */
namespace Mochuan.Online;

/// <summary>A player as the older rooms and profile pages show one.</summary>
public sealed record PlayerDataVO
{
    /// <summary>
    /// Neither From method sets this, so a player built from an account has -1 until a caller
    /// assigns an id.
    /// </summary>
    public int playerId { get; init; } = -1;

    /// <summary>
    /// Taken from a User's gameuin, but left 0 when built from the service message. With passes it
    /// to CGIMaker for client type 1, so it must be set before that call.
    /// </summary>
    public uint playerUin { get; init; }

    public uint playerPcUid { get; init; }

    /// <summary>The seat as the server counts; -1 for none.</summary>
    public int seatId { get; init; } = -1;

    /// <summary>
    /// With picks the picture address by this value. Both From methods leave it 0, for which With
    /// keeps the present headPicUrl.
    /// </summary>
    public int clientType { get; init; }

    public int accountType { get; init; }

    public int diamondNum { get; init; }

    public long bexaBeanNum { get; init; }

    public PLAYER_STATUS playerClientStatus { get; init; } = PLAYER_STATUS.NotLoginQSDK;

    public string nickName { get; init; } = "";

    public string userName { get; init; } = "";

    /// <summary>The name of the outside account.</summary>
    public string platNickName { get; init; } = "";

    public string headPicUrl { get; init; } = "";

    public int FaceId { get; init; }

    public string szSignature { get; init; } = "";

    public byte gender { get; init; }

    public int country { get; init; } = CountryCode.CC_CN;

    public int mark { get; init; }

    public int occupation { get; init; }

    public int nGrade { get; init; }

    public int suregrade { get; init; }

    /// <summary>The reputation.</summary>
    public int nRP { get; init; }

    public int nWin { get; init; }

    public int nLose { get; init; }

    /// <summary>A fraction with two decimal places; 0 without games.</summary>
    public double nWinRate => nWin == 0 ? 0 : Math.Round((double)nWin / (nWin + nLose), 2, MidpointRounding.AwayFromZero);

    /// <summary>How many results <see cref="szRecent"/> holds.</summary>
    public short nRecent { get; init; }

    /// <summary>
    /// The letters depend on the source: a User supplies its normalised results, with "1" for "+"
    /// and "0" for "-", while the service message and the mobile lobby have their text passed on
    /// unchanged.
    /// </summary>
    public string szRecent { get; init; } = "";

    /// <summary>As <see cref="User.nCondition"/>.</summary>
    public IReadOnlyList<int> nCondition { get; init; } = new int[4];

    public byte nSelected { get; init; } = 2;

    public byte nGuide { get; init; }

    public int iRelationID { get; init; } = -1;

    /// <summary>
    /// An outside account brings its own picture and overall totals. For the others the totals are
    /// summed over match, promotion and friendly games: 3, 10 and 2 wins give nWin 15.
    /// </summary>
    public static PlayerDataVO From(MsgCGIChessPlayerInfo player)
    {
        var (condition, isOutside) = (new short[4], player.clienttype != 0);
        // Writes its result into the condition array, so it has to run before the record below
        // copies the four values.
        UIHelper.GetCurrentGradeConditon(player.grade, player.last_perf, condition, player.occupation);
        return new()
        {
            playerPcUid = (uint)player.uid,
            headPicUrl = isOutside ? player.platalbum : UserInfoHelp.GetUserAvatarUrl(player.uid, player.avatarid, player.avatar_md5),
            country = player.country,
            gender = (byte)player.gender,
            nickName = UserInfoHelp.GetUserShowName(player.country, player.nickname, player.globalname),
            userName = player.surename,
            occupation = player.occupation,
            nGrade = player.grade,
            suregrade = player.suregrade,
            nWin = isOutside ? player.won : player.match_won + player.promotion_won + player.friend_won,
            nLose = isOutside ? player.lost : player.match_lost + player.promotion_lost + player.friend_lost,
            szRecent = player.last_perf,
            nCondition = [.. condition],
            mark = player.mark,
        };
    }

    /// <summary>The same player with what the mobile lobby knows. Which pictures it has depends on the kind of client.</summary>
    public PlayerDataVO With(T2UMsgPersonInfo info) => this with
    {
        headPicUrl = clientType switch
        {
            1 => CGIMaker.AvatarTransfer(playerUin, info.faceId),
            2 or 4 => PlayerDataMgr.TextOf(info.headUrl) + "100",
            3 or 5 => PlayerDataMgr.TextOf(info.headUrl) + "96",
            _ => headPicUrl,
        },
        FaceId = info.faceId,
        platNickName = PlayerDataMgr.TextOf(StringHelper.FliterInvalidString(info.nickName)),
        szSignature = PlayerDataMgr.TextOf(StringHelper.FliterInvalidString(info.signature)),
        gender = info.gender,
        bexaBeanNum = info.beanNum,
        nGrade = info.grade,
        nRP = info.reputation,
        nWin = info.win,
        nLose = info.lose,
        nCondition = [.. info.condition],
        nRecent = info.recentNum,
        szRecent = PlayerDataMgr.TextOf(info.recent),
        nSelected = info.selected,
        nGuide = info.guide,
        iRelationID = info.relationId,
    };

    /// <summary>
    /// The nickName is already the one of the two names that suits the signed-in user. The
    /// nCondition list is shared, not copied; ParaseUserInfo assigns a new list on each reply, so
    /// this snapshot keeps the old one.
    /// </summary>
    public static PlayerDataVO From(User user) => new()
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
