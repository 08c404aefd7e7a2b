namespace Mochuan.Client.Features.Ai;

/// <summary>Hands over the medal for the first shared playing style, and offers to show it on the profile.</summary>
public sealed class ChessStyleMedalView(string picture) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://ChessStyle/ChessStyleMedal";

    protected override void Bind(Template root)
    {
        root.Child<Picture>("dialogMedal").Address = picture;
        root.OnClick("getMedal", Close);
        root.OnClick("showMedal", async () =>
        {
            Close();
            await UserInfoPanelSvrCommand.SetChessStyleRequest(UserSession.Current, hide: false);
        });
    }
}
