namespace Mochuan.Client.Features.Profile;

/// <summary>Finds a player by name and opens that player's page.</summary>
public sealed class MainSearchView : FGUIWindowBaseView
{
    TextBox SearchText = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://MainPage/MainSearchIos";

    protected override void Bind(Template root)
    {
        SearchText = root.Child<TextBox>("SearchText");
        root.OnClick("SearchReturn", Back);
        root.OnClick("SearchButton", Search);
        SearchText.OnEnter(Search);
    }

    protected override void OnStarted() => SearchText.Focus();

    void Search()
    {
        if (string.IsNullOrEmpty(SearchText.Text))
            NewAlert.ShowAlert(StrUtil.GetStr("请输入用户名！"), AlertType.Ok);
        else
            UserInfoData.Inst.ShowUserInfoPanel(SearchText.Text, UserInfoData.dstEnum.name);
    }
}
