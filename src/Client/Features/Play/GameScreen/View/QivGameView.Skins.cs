using Mochuan.Client.Features.Skins;

namespace Mochuan.Client.Features.Play;

/// <summary>The skins of board and stones, and the magic emoji.</summary>
public sealed partial class QivGameView
{
    SkinnedBoard skinnedBoard = null!;

    public QivGameSkinView SkinPanel { get; private set; } = null!;

    public QivGameMagicView MagicPanel { get; private set; } = null!;

    /// <summary>How a share page is to draw the board.</summary>
    public object?[] BoardLook => board.Look;

    /// <summary>Those of the board and of the stones.</summary>
    public List<proto.skin_svr.SkinInfo?> Skins => [board.chessBoardSkin, board.chessStoneSkin];

    /// <summary>Gives the board the skins of this room.</summary>
    public void DressRoom(proto.game.RoomKey room, bool allowsEmoji)
    {
        skinnedBoard.Dress(room.TransferRoomKey());
        Root.Child<Template>("RoomChat").Child<Button>("MagicFaceBtn").IsVisible = allowsEmoji;
    }

    void BindSkinsAndEmoji(Template root)
    {
        var skins = root.Child<Template>("Skin");
        skinnedBoard = Object.Add(new SkinnedBoard(board, ChessBoardSkinType.Game));
        SkinPanel = Object.Add(new QivGameSkinView(skins, ChessBoardSkinType.Game));
        MagicPanel = Object.Add(new QivGameMagicView(root.Child<Template>("MagicFaceCom"), root.Child<Canvas>("MagicSky")));
        skins.OnClick("Colse", CloseLists);
        root.OnClick("SkinBtn", () => Toggle("Skin", SkinPanel.Open));
        root.Child<Template>("RoomChat").OnClick("MagicFaceBtn", () => Toggle("MagicFaceCom", MagicPanel.Open));
    }
}
