using proto.skin_svr;

namespace Mochuan.Client.Features.Skins;

/// <summary>Keeps a screen's board in the skins that hold there.</summary>
public sealed class SkinnedBoard(RezovEvBoard board, ChessBoardSkinType scene) : Component
{
    const string SkinTipShown = "QivGameSkinTips";
    const double TipSeconds = 5;

    /// <summary>Asks for the skins of a room; in the user's own game they may be the opponent's.</summary>
    public async void Dress(Common.RoomKey? room = null)
    {
        if (await SkinService.GetUsingSkinRequest(this, room, scene) is not { Reply: { } reply })
            return;
        reply.skin_info_list.ForEach(board.SetSkin);
        if (reply.opponent_share_skin == true && World.Preferences.Once(SkinTipShown))
            Tips.Show(StrUtil.GetStr("对手分享了皮肤，可在“皮肤”中改用自己的"), countdownTime: TipSeconds);
    }

    protected override void OnCreated()
    {
        var controller = QivGameSkinController.Inst;
        controller.OnSetSkin += OnSetSkin;
        WhenDestroyed(() => controller.OnSetSkin -= OnSetSkin);
    }

    /// <summary>Skins are chosen for games and for live rooms. What that means for any other board, the service knows.</summary>
    void OnSetSkin(ChessBoardSkinType changed, SkinInfo skin)
    {
        if (changed == scene)
            board.SetSkin(skin);
        else if (scene is not (ChessBoardSkinType.Game or ChessBoardSkinType.Live))
            Dress();
    }
}
