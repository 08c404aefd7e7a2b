using proto.popup;

namespace Mochuan.Client.App;

/// <summary>A message of the service: a text with one button, or a picture. Either may lead to a web page.</summary>
public sealed class PopupView(QivwqPopupConfig config) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://Popup/PopupScene";

    protected override void Bind(Template root)
    {
        var isPicture = config.popup_type == (int)E_POPUP_TYPE.EPT_IMAGE;
        var page = (isPicture ? config.image?.jump_url : config.text?.jump_url) ?? "";
        root.Pages("kind").Page = isPicture ? 1 : 0;
        root.Child<Picture>("imagecontent").Address = config.image?.image_url ?? "";
        root.Say("title", config.title);
        root.Say("content", config.text?.popup_content);
        root.Child<Button>("jumpbtn").Content = config.text?.button_content;
        root.OnClick("backbtn", Back);
        root.OnClick("imagecontent", () => Jump(page));
        root.OnClick("jumpbtn", () => Jump(config.text?.jump_type == (int)E_JUMP_TYPE.EJT_EMPTY ? "" : page));
    }

    void Jump(string page)
    {
        if (page.Length == 0)
            Back();
        else
            UNIWebView.OpenUrl(page);
    }
}
