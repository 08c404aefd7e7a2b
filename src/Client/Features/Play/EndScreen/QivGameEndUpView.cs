namespace Mochuan.Client.Features.Play;

/// <summary>Celebrates a new grade.</summary>
public sealed class QivGameEndUpView(QivGameEndUpInfo info) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://GoGameEnd/GoGameEndUp";

    protected override void Bind(Template root)
    {
        root.Pages("Type").Page = info.FlyTitle is not null ? 2 : info.IsDan ? 1 : 0;
        root.Child<Picture>("AvatarUp").Address = info.HeadIconUrl;
        var flyImage = root.Child<Picture>("FlyImage");
        (flyImage.Address, flyImage.IsVisible) = (info.FlyImage, info.FlyImage.Length > 0);
        root.Say("NameText", info.Name);
        root.Say("LevelText", info.FlyTitle ?? info.Level.ToString());
        root.OnClick("OkButton", Back);
    }

    public override void Back()
    {
        Close();
        info.Confirmed?.Invoke();
    }
}
