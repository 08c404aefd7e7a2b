namespace Mochuan.Client.Login;

/// <summary>The accounts that can log in without typing anything: the one that does so at every start, and those that are offered.</summary>
public static class AutoLoginHelp
{
    static Preferences Store => World.Current.Preferences;

    /// <summary>The account that logs in by itself; null when there is none.</summary>
    public static AutoLoginData? GetAutoLogin() => Read("") is { AutoLoginType: > 0 } record ? record : null;

    public static void SetAutoLogin(AutoLoginData record) => Write("", record);

    /// <summary>The next start waits for the user again.</summary>
    public static void ClearAutoLogin() => Write("", new AutoLoginData());

    /// <summary>Offers the account from now on, in place of its earlier record.</summary>
    public static void SetAccount(AutoLoginData record)
    {
        var known = GetAccountList();
        var same = known.FirstOrDefault(other => other.AutoLoginUid == record.AutoLoginUid && other.IsSub == record.IsSub);
        var id = same?.AutoLoginID ?? known.Select(other => other.AutoLoginID).DefaultIfEmpty().Max() + 1;
        Write(Text(id), record with { AutoLoginID = id });
        SetToken(record.AutoLoginUid, record.AutoLoginToken);
    }

    /// <summary>The account may be offered by itself and behind its phone number, but only its latest token is valid.</summary>
    public static void SetToken(string uid, string token)
    {
        foreach (var record in GetAccountList().Where(record => record.AutoLoginUid == uid))
            Store.SetText("AutoLoginToken" + Text(record.AutoLoginID), Secrets.Seal(token));
    }

    /// <summary>The offered accounts, the latest first.</summary>
    public static IReadOnlyList<AutoLoginData> GetAccountList() =>
    [
        .. Store.Numbers("AutoLoginID").Select(id => Read(Text(id)) with { AutoLoginID = id })
            .OrderByDescending(record => record.AutoLastTime).ThenByDescending(record => record.AutoLoginID),
    ];

    /// <summary>Offers an account no longer, nor a phone number that has no other account behind it.</summary>
    public static void Forget(string uid)
    {
        foreach (var record in GetAccountList().Where(record => record.AutoLoginUid == uid))
            DeleteAccount(record.AutoLoginID);
        var rest = GetAccountList();
        foreach (var phone in rest.Where(record => record.AutoLoginType == LoginType.LoginBySMSCode && !rest.Any(record.IsPhoneOf)))
            DeleteAccount(phone.AutoLoginID);
    }

    public static void DeleteAccount(int id)
    {
        foreach (var key in Fields(new AutoLoginData()).Keys)
            Store.Delete(key + Text(id));
    }

    static AutoLoginData Read(string suffix)
    {
        // Earlier versions stored the token unencrypted.
        var kept = Value("AutoLoginToken");
        var token = Secrets.Open(kept);
        if (token == kept && token.Length > 0)
            Store.SetText("AutoLoginToken" + suffix, Secrets.Seal(token));
        return new AutoLoginData
        {
            AutoLoginType = (LoginType)Number("AutoLoginType"),
            AutoLoginUid = Value("AutoLoginUid"),
            AutoLoginNickName = Value("AutoLoginNickName"),
            AutoLoginEnglishname = Value("AutoLoginEnglishname"),
            AutoLoginToken = token,
            AutoLoginDeviceID = Value("AutoLoginDeviceID"),
            AutoUrl = Value("AutoUrl"),
            AutoLastTime = DateTime.TryParse(Value("AutoLastTime"), CultureInfo.InvariantCulture, out var time) ? time : default,
            AutoPhone = Value("AutoPhone"),
            IsSub = Number("AutoIsSub") == 1,
        };

        string Value(string key) => Store.GetText(key + suffix);

        int Number(string key) => Numbers.Read<int>(Value(key)) ?? 0;
    }

    /// <summary>Always stores this device's id and the present time, whatever the record holds.</summary>
    static void Write(string suffix, AutoLoginData record)
    {
        foreach (var (key, value) in Fields(record))
            Store.SetText(key + suffix, value);
    }

    static Dictionary<string, string> Fields(AutoLoginData record) => new()
    {
        ["AutoLoginID"] = Text(record.AutoLoginID),
        ["AutoLoginType"] = Text((int)record.AutoLoginType),
        ["AutoLoginUid"] = record.AutoLoginUid,
        ["AutoLoginNickName"] = record.AutoLoginNickName,
        ["AutoLoginEnglishname"] = record.AutoLoginEnglishname,
        ["AutoLoginToken"] = Secrets.Seal(record.AutoLoginToken),
        ["AutoLoginDeviceID"] = LoginCommonHelp.device_id_md5,
        ["AutoUrl"] = record.AutoUrl,
        ["AutoLastTime"] = World.Current.Now.ToString("s", CultureInfo.InvariantCulture),
        ["AutoPhone"] = record.AutoPhone,
        ["AutoIsSub"] = record.IsSub ? "1" : "0",
    };

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
