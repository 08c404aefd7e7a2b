namespace Mochuan.Online;

/// <summary>Holds the signed-in user and asks the service about any user. Whoever shows the signed-in user watches it.</summary>
public sealed partial class UserInfoData : WatchedSingleton<UserInfoData>
{
    const double SecondsBetweenTries = 2;

    /// <summary>How long an answer about a user is waited for: when a page needs it to open, and when nobody is waiting.</summary>
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(3), Patience = TimeSpan.FromSeconds(20);

    /// <summary>How many times a user was asked for, and how many of these requests are still unanswered.</summary>
    int asked, underWay;

    /// <summary>Only the answer to this question or a later one is newer than what <see cref="Self"/> holds.</summary>
    int newest;

    DelayedCall? nextTry;

    public enum dstEnum
    {
        uid,
        uin,
        name,
    }

    /// <summary>The signed-in user; the same record until the logout.</summary>
    public User Self { get; } = new();

    /// <summary>Asks for a user and tells the bus of the record, if one came. Ends with the logout.</summary>
    public async Task<UserLookup> GetUserInfo(string serchKey, dstEnum kind, TimeSpan? timeout = null)
    {
        var found = await CheckUserInfo(serchKey, kind, timeout).For(this);
        if (found.User is { } user)
            Msgs.Inst.Fire(eEventType.UserInfoRespone, user);
        return found;
    }

    /// <summary>Asks for a user. An answer about the signed-in user refreshes <see cref="Self"/>.</summary>
    public async Task<UserLookup> CheckUserInfo(string serchKey, dstEnum kind, TimeSpan? timeout = null)
    {
        var key = kind switch { dstEnum.uid => "dstuid", dstEnum.uin => "dstuin", _ => "username" };
        var number = ++asked;
        underWay++;
        // The time of asking keeps caches from answering.
        var fields = new Dictionary<string, object?>
        {
            ["srcuid"] = Self.uid,
            [key] = serchKey,
            ["time_stamp"] = CommonTool.DataTimeToUnixNow(),
            ["token"] = CorvinCommon.Inst.Sign,
        };
        var url = GameUrlConfigManager.Inst.CGI_UserInfoUrl;
        var reply = JsonFields.ReadJson(await HttpRequest.Request(HttpRequest.RequestType.Get, url, fields, timeout ?? Timeout));
        underWay--;
        if (Result(reply) != 0)
            return new UserLookup(null, IsAnswered: reply.GetJsonResult() is not null);
        var user = reply.GetJsonUint("uid") == Self.uid ? Self : new User();
        if (user == Self && number < newest)
            return new UserLookup(Self, IsAnswered: true);
        user.ParaseUserInfo(reply);
        if (user == Self)
        {
            newest = number;
            TellChange();
        }
        return new UserLookup(user, IsAnswered: true);
    }

    /// <summary>Takes balances that a server has told in passing; null for one that it does not name.</summary>
    public void SetBalances(long? coins = null, long? diamonds = null)
    {
        (Self.qivMoney, Self.diamond) = (coins ?? Self.qivMoney, diamonds ?? Self.diamond);
        TellChange();
        if (underWay == 0)
            return;
        // The answers on their way may be from before the change.
        newest = asked + 1;
        UpdateSelfInfo();
    }

    /// <summary>Refreshes the signed-in user after anything that changes coins, AI points, grade, name or membership.</summary>
    public Task<UserLookup> RequestUpdateSelfInfo(TimeSpan? timeout = null) =>
        GetUserInfo(Self.uid.ToString(CultureInfo.InvariantCulture), dstEnum.uid, timeout);

    /// <summary>The same for callers that do not wait for the answer. It is asked for until it comes.</summary>
    public async void UpdateSelfInfo()
    {
        nextTry?.Stop();
        if (!(await RequestUpdateSelfInfo(Patience)).IsAnswered)
            nextTry = Delay(SecondsBetweenTries, UpdateSelfInfo);
    }

    /// <summary>Nobody has told of what changed while the connection was down.</summary>
    protected override void OnCreated() => this.Listen(eEventType.OnQGWChannelConnected, _ =>
    {
        if (Self.uid != 0)
            UpdateSelfInfo();
    });
}
