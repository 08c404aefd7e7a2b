using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Records;

/// <summary>The row "ui://Study/RecordPlayers" above a record's board: both players, and the result between them.</summary>
public sealed class RecordPlayers
{
    readonly Template row;

    public RecordPlayers(Template row, Action<StoneColor> avatarClicked)
    {
        this.row = row;
        row.OnClick("WhiteAvatarBtn", () => avatarClicked(StoneColor.SC_WHITE));
        row.OnClick("BlackAvatarBtn", () => avatarClicked(StoneColor.SC_BLACK));
    }

    public void Show(StoneColor side, PlayerBlock player)
    {
        var name = side == StoneColor.SC_BLACK ? "Black" : "White";
        row.ShowPlayer(name, player, side);
        row.Child<Picture>(name + "Contry").Address = GlobalResManager.GetFguiCountryIconID(player.Country);
    }

    public void ShowResult(RecordHeader header)
    {
        row.Say("resultWinner", header.Winner);
        row.Say("resultPoints", header.Points);
    }
}
