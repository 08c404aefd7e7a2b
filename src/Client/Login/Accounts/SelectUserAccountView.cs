namespace Mochuan.Client.Login;

/// <summary>A phone number has several accounts: the user says which one it is to be.</summary>
public sealed class SelectUserAccountView(IReadOnlyList<SelectUserAccountView.Entry> entries, Action<SelectUserAccountView.Entry> choose)
    : FGUIWindowBaseView
{
    Entry chosen = entries[0];

    protected override string TemplateAddress => "ui://Login/SelectUserAccount";

    protected override void Bind(Template root)
    {
        var list = root.Child<ItemsControl>("UserList");
        list.ShowRows(entries, AccountRow.Address, (row, entry) =>
        {
            AccountRow.Show(row, entry.Account, tag: entry, isChosen: entry == chosen);
            row.Say("Grade", entry.Grade);
            row.Child<Button>("deleteOK").IsVisible = false;
        });
        list.AddHandler(Button.ClickEvent, (_, click) => chosen = (click.Source as Control)?.Tag as Entry ?? chosen);
        root.OnClick("OkButton", () =>
        {
            if (chosen.Refusal is { } refusal)
            {
                Tips.Show(StrUtil.GetStr(refusal));
                return;
            }
            Close();
            choose(chosen);
        });
    }

    /// <param name="Grade">Empty where it is not known.</param>
    /// <param name="Refusal">Why this account may not log in.</param>
    public sealed record Entry(AutoLoginData Account, string Grade = "", string? Refusal = null);
}
