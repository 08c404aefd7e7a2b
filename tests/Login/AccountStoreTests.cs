using Mochuan.Client.Login;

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
        client.World.Preferences.SetText("AutoLastTime3", "2999-01-01T00:00:00");
        client.Restart();

        Assert.Equal([3, 5, 4, 1], AutoLoginHelp.GetAccountList().Select(record => record.AutoLoginID));
        Assert.Equal("latest token of 7", AutoLoginHelp.GetAccountList()[^1].AutoLoginToken);
    }

    [Theory]
    [InlineData(false, "secret")]
    [InlineData(true, "")]
    public void Passwords_that_an_earlier_version_kept_leave_the_store_and_the_latest_is_offered_once(bool isDamaged, string offered)
    {
        var store = client.World.Preferences;
        store.SetText("AccountName1", "青");
        store.SetText("AccountPassword1", UtilityTools.MD5Encrypt("older"));
        store.SetText("AccountName2", "青山");
        store.SetText("AccountPassword2", isDamaged ? "damaged" : UtilityTools.MD5Encrypt("secret"));

        Assert.Equal(offered, UserAccountHelp.TakeOldPassword());
        Assert.Empty(store.Numbers("AccountPassword"));
        Assert.Equal(["青山", "青"], UserAccountHelp.GetAccountList().Select(account => account.AccountName));

        UserAccountHelp.SetAccount("青");
        Assert.Equal([(1, "青"), (2, "青山")], UserAccountHelp.GetAccountList().Select(account => (account.AccountIndex, account.AccountName)));
    }
}
