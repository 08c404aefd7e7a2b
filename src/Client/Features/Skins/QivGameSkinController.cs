using Mochuan.Client.Features.Shop;
using proto.skin_svr;

namespace Mochuan.Client.Features.Skins;

/// <summary>Changes the user's skins and tells the boards. A change takes effect even when its panel has closed meanwhile.</summary>
/// <remarks>Each operation tells the user when it fails, and is true only when it worked.</remarks>
public sealed class QivGameSkinController : SessionSingleton<QivGameSkinController>
{
    public event Action<ChessBoardSkinType, SkinInfo>? OnSetSkin;

    public async Task<bool> Select(SkinInfo skin, ChessBoardSkinType scene)
    {
        var reply = await SkinService.SelectSkinRequest(this, skin, scene);
        if (reply is { result: 0, skin_info: { } chosen })
            OnSetSkin?.Invoke(scene, chosen);
        else if (reply?.result == PlayErrors.SkinNeedsMembership)
            NewAlert.OfferMembership(StrUtil.GetStr("开通VIP即可解锁该装饰"), () => ShopHelp.OpenVip(VipTier.Platinum.Tab, VipOpenFrom.GameSkin));
        else
            Tips.Show(reply is null ? StrUtil.GetStr("网络异常") : StrUtil.GetStr("操作异常，错误码：{0}", reply.result));
        return reply?.result == 0;
    }

    /// <summary>Only the usual board is of the settings' wood or slate: whoever uses another is asked whether to change back.</summary>
    public async void OfferUsualBoard(Component owner)
    {
        List<ChessBoardSkinType> others = [];
        foreach (var scene in (ChessBoardSkinType[])[ChessBoardSkinType.Game, ChessBoardSkinType.Live])
        {
            var reply = await SkinService.RequestGetSkinInfo(owner, SKIN_TYPE.SKIN_TYPE_CHESSBOARD, scene);
            if (reply?.skin_info_list.Exists(skin => skin is { is_current_select: true, skin_id: not RezovEvBoard.UsualSkin }) == true)
                others.Add(scene);
        }
        if (others.Count > 0)
            NewAlert.Confirm(StrUtil.GetStr("您在对局或直播中使用其他棋盘皮肤，要换成木纹或青石棋盘吗？"), () => others.ForEach(async scene =>
                await Select(new() { skin_type = (int)SKIN_TYPE.SKIN_TYPE_CHESSBOARD, skin_id = RezovEvBoard.UsualSkin }, scene)));
    }

    /// <summary>The answer names the skins that hold in the user's game from now on.</summary>
    public async Task<bool> SetOption(SKIN_OPTION_ID option, bool isOn)
    {
        var reply = await SkinService.SetOptionsRequest(this, option, isOn, GameSvrMgr.Inst.GetRoomKey().TransferRoomKey());
        if (reply?.result == 0)
            reply.skin_info_list.ForEach(skin => OnSetSkin?.Invoke(ChessBoardSkinType.Game, skin));
        else
            Tips.Show(reply is null ? StrUtil.GetStr("网络异常") : StrUtil.GetStr("设置异常,错误码：{0}", reply.result));
        return reply?.result == 0;
    }
}
