namespace Mochuan.Client.Login;

/// <summary>A user name that has logged in on this device. Its password is not kept: the login token does its job.</summary>
public sealed record UserAccountHelp(int AccountIndex, string AccountName)
{
    const string Name = "AccountName", LastTime = "AccountLastTime", Password = "AccountPassword", Phone = "LoginPhoneNumber";

    static Preferences Store => World.Current.Preferences;

    public DateTime lastDatetime { get; init; }

    /// <summary>The names, the latest first.</summary>
    public static IReadOnlyList<UserAccountHelp> GetAccountList() =>
    [
        .. Store.Numbers(Name).Select(Read).Where(account => account.AccountName.Length > 0)
            .OrderByDescending(account => account.lastDatetime).ThenByDescending(account => account.AccountIndex),
    ];

    /// <summary>Keeps the name of an account that has just logged in.</summary>
    public static void SetAccount(string name)
    {
        var known = GetAccountList();
        var index = known.FirstOrDefault(account => account.AccountName == name)?.AccountIndex
            ?? known.Select(account => account.AccountIndex).DefaultIfEmpty().Max() + 1;
        Store.SetText(Name + index, name);
        Store.SetText(LastTime + index, World.Current.Now.ToString("s", CultureInfo.InvariantCulture));
    }

    /// <summary>Earlier versions kept passwords. They all leave the store; that of the latest account is offered one last time.</summary>
    public static string TakeOldPassword()
    {
        var latest = GetAccountList() is [var account, ..] ? Store.GetText(Password + account.AccountIndex) : "";
        foreach (var index in Store.Numbers(Password).ToList())
            Store.Delete(Password + index);
        return latest.Length > 0 ? UtilityTools.MD5Decrypt(latest) : "";
    }

    public static void DeleteAccount(string name)
    {
        foreach (var account in GetAccountList().Where(account => account.AccountName == name))
            foreach (var key in new[] { Name, LastTime })
                Store.Delete(key + account.AccountIndex);
    }

    public static void SavePhoneNumber(string phone) => Store.SetText(Phone, phone);

    public static string GetLoginPhoneNumber() => Store.GetText(Phone);

    static UserAccountHelp Read(int index) => new(index, Store.GetText(Name + index))
    {
        lastDatetime = DateTime.TryParse(Store.GetText(LastTime + index), CultureInfo.InvariantCulture, out var time) ? time : default,
    };
}
