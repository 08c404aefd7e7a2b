using Avalonia.Controls;
using Avalonia.Interactivity;

namespace Mochuan.Client.Login;

/// <summary>The page with the accounts that come in without typing anything.</summary>
public sealed partial class QLoginView
{
    Pages isOneClickLogin = null!;
    ItemsControl accounts = null!;
    AutoLoginData? chosen;

    void BindAccounts(Template root)
    {
        isOneClickLogin = root.Pages("IsOneClickLogin");
        accounts = root.Child<ItemsControl>("ListUser");
        accounts.AddHandler(Button.ClickEvent, OnAccountClick);
        root.OnClick("OneClickLoginButton", () => SetChangeLoginCtrl(LoginPage.OneClick));
        ShowAccounts();
    }

    void ShowAccounts()
    {
        var records = AutoLoginHelp.GetAccountList().Where(record => !record.IsSub).ToList();
        isOneClickLogin.Page = records.Count > 0 ? 1 : 0;
        chosen = records.FirstOrDefault();
        accounts.ShowRows(records, "ui://Login/AccountRow", (row, record) =>
        {
            row.Child<Picture>("UserHead").Address = record.AutoUrl;
            row.Child<TextBlock>("PhoneNumber").Text = record.AutoLoginNickName;
            row.Child<Button>("deleteOK").Tag = record;
            var select = row.Child<RadioButton>("UserSelectButton");
            select.Tag = record;
            select.IsChecked = record == chosen;
        });
    }

    void OnAccountClick(object? list, RoutedEventArgs click)
    {
        if (click.Source is not Button { Tag: AutoLoginData record } button)
            return;
        if (button is RadioButton)
            chosen = record;
        else
            NewAlert.ShowAlert("确定删除该账号？删除后将无法快捷登录", callBack: answer =>
            {
                if (answer == BaseBox.EnumButtonClick.OK)
                    Forget(record);
            });
    }

    void Forget(AutoLoginData record)
    {
        foreach (var other in AutoLoginHelp.GetAccountList().Where(other => IsBehind(record, other)))
            AutoLoginHelp.DeleteAccount(other.AutoLoginID);
        AutoLoginHelp.DeleteAccount(record.AutoLoginID);
        UserAccountHelp.DeleteAccount(record.AutoLoginNickName);
        userName.Text = UserAccountHelp.GetAccountList().FirstOrDefault()?.AccountName;
        ShowAccounts();
        if (chosen is null)
            SetChangeLoginCtrl(LoginPage.Account);
    }

    /// <summary>A phone number that has several accounts asks which one it is to be.</summary>
    void LogInChosen(AutoLoginData record)
    {
        if (record.AutoLoginType == LoginType.LoginBySMSCode)
            AppUIManager.Inst.OpenFGUIByWindow(new SelectUserAccountView(
                [.. AutoLoginHelp.GetAccountList().Where(other => IsBehind(record, other)).Select(other => new SelectUserAccountView.Entry(other))],
                entry => LogIn(() => Controller.LeagcyGuestAutoLogin(entry.Account))));
        else
            LogIn(() => Controller.LeagcyGuestAutoLogin(record));
    }

    static bool IsBehind(AutoLoginData phone, AutoLoginData account) =>
        phone.AutoLoginType == LoginType.LoginBySMSCode && account.IsSub && account.AutoPhone == phone.AutoLoginNickName;
}
