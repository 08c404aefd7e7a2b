using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Util;

namespace Mochuan.Tests.Login;

public sealed class AccountStoreTests : IDisposable
{
    readonly TestWorld client = new();

    public void Dispose() => client.Dispose();

    [Fact]
    public void Offered_accounts_are_replaced_by_user_and_listed_latest_first()
    {
        foreach (var uid in new[] { "7", "8", "9", "7" })
            AutoLoginHelp.SetAccount(new AutoLoginData { AutoLoginUid = uid, AutoLoginToken = "token of " + uid });
        AutoLoginHelp.SetAccount(new AutoLoginData { AutoLoginUid = "7", IsSub = true, AutoLoginToken = "latest token of 7" });
        AutoLoginHelp.DeleteAccount(2);
        AutoLoginHelp.SetAccount(new AutoLoginData { AutoLoginUid = "10" });
        client.World.Preferences.SetText("AutoLoginType1", "unreadable");
        client.World.Preferences.SetText("AutoLastTime3", "2031-01-01T00:00:00");
        client.Restart();

        Assert.Equal([3, 5, 4, 1], AutoLoginHelp.GetAccountList().Select(record => record.AutoLoginID));
        Assert.Equal("latest token of 7", AutoLoginHelp.GetAccountList()[^1].AutoLoginToken);
    }

    [Fact]
    public void A_password_that_an_earlier_version_kept_is_offered_until_its_account_logs_in()
    {
        client.World.Preferences.SetText("AccountName1", "青山");
        client.World.Preferences.SetText("AccountPassword1", UtilityTools.MD5Encrypt("secret"));
        client.World.Preferences.SetText("AccountName2", "青");
        client.World.Preferences.SetText("AccountPassword2", "damaged");
        Assert.Equal([("青", ""), ("青山", "secret")], UserAccountHelp.GetAccountList().Select(account => (account.AccountName, account.AccountPassword)));

        UserAccountHelp.SetAccount("青山");
        Assert.Equal([("青山", ""), ("青", "")], UserAccountHelp.GetAccountList().Select(account => (account.AccountName, account.AccountPassword)));
        Assert.False(client.World.Preferences.Has("AccountPassword1"));
    }
}
