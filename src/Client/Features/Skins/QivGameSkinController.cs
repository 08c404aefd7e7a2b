using Mochuan.Client.Features.Shop;
using proto.skin_svr;

namespace Mochuan.Client.Features.Skins;

/// <summary>Changes the user's skins and tells the boards. A change takes effect even when its panel has closed meanwhile.</summary>
/// <remarks>Each operation is true only when it worked; otherwise the user has read why.</remarks>
public sealed class QivGameSkinController : SessionSingleton<QivGameSkinController>
{
    public event Action<ChessBoardSkinType, SkinInfo>? OnSetSkin;

    public async Task<bool> Select(SkinInfo skin, ChessBoardSkinType scene)
    {
        var answer = await SkinService.SelectSkinRequest(this, skin, scene).Quietly();
        if (answer.Reply?.skin_info is { } chosen)
            OnSetSkin?.Invoke(scene, chosen);
        else if (answer.Code == PlayErrors.SkinNeedsMembership)
            NewAlert.OfferMembership(StrUtil.GetStr("开通VIP即可解锁该装饰"), () => ShopHelp.OpenVip(VipTier.Platinum.Tab, VipOpenFrom.GameSkin));
        else
            Tips.Show(answer.IsSilent ? Tips.NoAnswer : StrUtil.GetStr("操作异常，错误码：{0}", answer.Code));
        return answer.Code == 0;
    }

    /// <summary>Only the usual board is of the settings' wood or slate: whoever uses another is asked whether to change back.</summary>
    public async void OfferUsualBoard(Component owner)
    {
        List<ChessBoardSkinType> others = [];
        foreach (var scene in (ChessBoardSkinType[])[ChessBoardSkinType.Game, ChessBoardSkinType.Live])
        {
            var answer = await SkinService.RequestGetSkinInfo(owner, SKIN_TYPE.SKIN_TYPE_CHESSBOARD, scene).Quietly();
            if (answer.Reply?.skin_info_list.Exists(skin => skin is { is_current_select: true, skin_id: not RezovEvBoard.UsualSkin }) == true)
                others.Add(scene);
        }
        if (others.Count > 0)
            NewAlert.Confirm(StrUtil.GetStr("您在对局或直播中使用其他棋盘皮肤，要换成木纹或青石棋盘吗？"), () => others.ForEach(async scene =>
                await Select(new() { skin_type = (int)SKIN_TYPE.SKIN_TYPE_CHESSBOARD, skin_id = RezovEvBoard.UsualSkin }, scene)));
    }

    /// <summary>The answer names the skins that hold in the user's game from now on.</summary>
    public async Task<bool> SetOption(SKIN_OPTION_ID option, bool isOn)
    {
        var answer = await SkinService.SetOptionsRequest(this, option, isOn, GameSvrMgr.Inst.GetRoomKey().TransferRoomKey());
        answer.Reply?.skin_info_list.ForEach(skin => OnSetSkin?.Invoke(ChessBoardSkinType.Game, skin));
        return answer.Code == 0;
    }
}
