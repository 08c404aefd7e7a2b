namespace Mochuan.Client.Login;

/// <summary>Drops down below the login screen's name field: the user names that have logged in on this device.</summary>
/// <param name="typed">The name in the field, which is marked.</param>
/// <param name="choose">Takes the chosen name.</param>
/// <param name="deleted">Takes a name that has left the list.</param>
public sealed class SavedNamesView(string typed, Action<string> choose, Action<string> deleted) : FGUIWindowBaseView
{
    ItemsControl list = null!;

    public override double alphaModalLayer => 0;

    protected override string TemplateAddress => "ui://Login/SavedNames";

    protected override void Bind(Template root)
    {
        Layer.TappedOutside += Close;
        list = root.Child<ItemsControl>("ListUser");
        list.AddHandler(Button.ClickEvent, OnRowClick);
        ShowNames();
    }

    void ShowNames()
    {
        var accounts = AutoLoginHelp.GetAccountList();
        list.ShowRows(UserAccountHelp.GetAccountList().Select(saved => saved.AccountName), AccountRow.Address, (row, name) =>
        {
            var known = accounts.FirstOrDefault(account => account.AutoLoginNickName == name);
            AccountRow.Show(row, known ?? new AutoLoginData { AutoLoginNickName = name }, tag: name, isChosen: name == typed);
            row.Child<Button>("deleteOK").Tag = name;
        });
    }

    void OnRowClick(object? sender, RoutedEventArgs click)
    {
        if (click.Source is RadioButton { Tag: string chosen })
        {
            Close();
            choose(chosen);
        }
        else if (click.Source is Button { Tag: string name })
            NewAlert.Confirm(StrUtil.GetStr("确定删除 {0}", name), () => Delete(name)).DefaultToCancel();
    }

    void Delete(string name)
    {
        UserAccountHelp.DeleteAccount(name);
        ShowNames();
        if (list.ItemCount == 0)
            Close();
        deleted(name);
    }
}
