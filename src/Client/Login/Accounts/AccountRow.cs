namespace Mochuan.Client.Login;

/// <summary>One account in a list to choose from.</summary>
static class AccountRow
{
    public const string Address = "ui://Login/AccountRow";

    /// <param name="tag">What a click on the row hands to its list.</param>
    public static void Show(Template row, AutoLoginData account, object tag, bool isChosen)
    {
        row.Child<Picture>("UserHead").Address = account.AutoUrl;
        row.Say("PhoneNumber", account.AutoLoginNickName);
        var select = row.Child<RadioButton>("UserSelectButton");
        (select.Tag, select.IsChecked) = (tag, isChosen);
    }
}
