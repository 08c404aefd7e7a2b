namespace Mochuan.Client.Login;

/// <summary>The login screen's list of the accounts that can log in with a stored token.</summary>
public sealed class OneClickLoginView
{
    readonly ItemsControl UserList;

    public OneClickLoginView(ItemsControl list)
    {
        UserList = list;
        list.AddHandler(Button.ClickEvent, OnRowClick);
        GetAccountList();
    }

    /// <summary>The user has taken an account off the list.</summary>
    public event Action Deleted = () => { };

    /// <summary>The chosen account; null when the device knows none.</summary>
    public AutoLoginData? CurrentUser { get; private set; }

    public int Count => UserList.ItemCount;

    /// <summary>Hands on the chosen account. A phone number that has several first asks which one it is to be.</summary>
    public void Take(Action<AutoLoginData> logIn)
    {
        // A login by code may have replaced the token since the list was shown.
        if (AutoLoginHelp.GetAccountList().FirstOrDefault(account => account.AutoLoginID == CurrentUser?.AutoLoginID) is not { } record)
            return;
        if (record.AutoLoginType != LoginType.LoginBySMSCode)
            logIn(record);
        else if (Behind(record).Select(account => new SelectUserAccountView.Entry(account)).ToList() is { Count: > 0 } entries)
            AppUIManager.Inst.OpenFGUIByWindow(new SelectUserAccountView(entries, entry => logIn(entry.Account)));
    }

    static IEnumerable<AutoLoginData> Behind(AutoLoginData phone) => AutoLoginHelp.GetAccountList().Where(phone.IsPhoneOf);

    void GetAccountList()
    {
        var records = AutoLoginHelp.GetAccountList().Where(record => !record.IsSub).ToList();
        CurrentUser = records.FirstOrDefault();
        UserList.ShowRows(records, AccountRow.Address, (row, record) =>
        {
            AccountRow.Show(row, record, tag: record, isChosen: record == CurrentUser);
            row.Child<Button>("deleteOK").Tag = record;
        });
    }

    void OnRowClick(object? list, RoutedEventArgs click)
    {
        if (click.Source is not Button { Tag: AutoLoginData record } button)
            return;
        if (button is RadioButton)
            CurrentUser = record;
        else
            NewAlert.Confirm(StrUtil.GetStr("确定删除该账号？删除后将无法快捷登录"), () => Delete(record)).DefaultToCancel();
    }

    void Delete(AutoLoginData record)
    {
        foreach (var account in Behind(record).Append(record))
            AutoLoginHelp.DeleteAccount(account.AutoLoginID);
        UserAccountHelp.DeleteAccount(record.AutoLoginNickName);
        GetAccountList();
        Deleted();
    }
}
