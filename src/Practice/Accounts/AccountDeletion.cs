using main_svr_adaptor;

namespace Mochuan.Practice.Accounts;

/// <summary>Deletes an account whose owner has asked for that and has then stayed away for fifteen days.</summary>
sealed class AccountDeletion(PracticeContext practice)
{
    const int DaysToReturn = 15, SecondsPerSweep = 5;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("deletions", "CREATE TABLE deletions (uid INTEGER PRIMARY KEY, asked INTEGER)");
        var deletion = new AccountDeletion(practice);
        practice.Gateway.Server(Servers.SVR_TYPE_MAINSVR_ADAPTOR).On(ClientMessageID.MTID_UNREGISTER_ACCOUNT, deletion.Ask);
        practice.Web.AddHtml("/unsubscribe/notice.html", call => new Article("注销须知", "",
            "申请后账号立即退出。15天内再次登录，注销即告取消。",
            "满15天后，昵称、手机号、头像和关注都会删除，墨币、钻石和会员无法找回。").Write(call.Language));
        practice.Gateway.Joined += session =>
        {
            if (practice.Database.Run($"DELETE FROM deletions WHERE uid = {session.Uid}") > 0)
                session.Tell("欢迎回来！您的账号不会被注销。");
        };
        practice.Every(SecondsPerSweep, deletion.Sweep);
    }

    UnregisterAccountResponse Ask(Session from)
    {
        var account = practice.Accounts[from.Uid];
        (account.Token, account.PreviousToken) = ("", "");
        practice.Accounts.Save(account);
        practice.Database.Run($"INSERT OR REPLACE INTO deletions VALUES ({from.Uid}, {practice.Now})");
        return new() { result = 0 };
    }

    void Sweep()
    {
        var latest = practice.Now.AddDays(-DaysToReturn);
        foreach (var uid in practice.Database.Query($"SELECT uid FROM deletions WHERE asked <= {latest}", row => row.Long("uid")))
            Erase(practice.Accounts[uid]);
    }

    /// <summary>The number stays behind, nameless: other players' games and messages refer to it.</summary>
    void Erase(Account account)
    {
        account.Login = $"deleted {Guid.NewGuid()}";
        account.Nickname = account.GlobalName = $"#{account.Uid}";
        account.Password = account.Token = account.PreviousToken = account.Device = account.Phone = account.Signature = "";
        (account.HidesRank, account.HidesStyle, account.ChosenAvatar) = (true, true, 0);
        practice.Accounts.Save(account);
        practice.Relations.Forget(account.Uid);
        practice.Database.Run($"DELETE FROM avatars WHERE uid = {account.Uid}");
        practice.Database.Run($"DELETE FROM renewals WHERE uid = {account.Uid}");
        practice.Database.Run($"DELETE FROM deletions WHERE uid = {account.Uid}");
    }
}
