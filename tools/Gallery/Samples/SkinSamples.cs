using Avalonia.Controls;
using Avalonia.LogicalTree;
using Mochuan.Client.App;
using Mochuan.Client.Features.Skins;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Board;
using proto.magic_emoji;
using proto.skin_svr;

namespace Mochuan.Gallery;

static class SkinSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["skins-boards"] = () => ShowSkins(SKIN_TYPE.SKIN_TYPE_CHESSBOARD, first: 1, count: 6),
        ["skins-stones"] = () => ShowSkins(SKIN_TYPE.SKIN_TYPE_PIECE, StoneSkin.FirstNumber, count: 3),
        ["skins-emoji"] = ShowEmoji,
        ["skins-settings"] = () => SkinWindow.Show(ChessBoardSkinType.Game),
    };

    static void ShowSkins(SKIN_TYPE type, int first, int count) => GameSamples.Show(view =>
    {
        var skins = Enumerable.Range(0, count).Select(place => new SkinInfo
        {
            skin_type = (int)type,
            skin_id = first + place,
            is_current_select = place == 2,
            remain_day_count = place switch { 4 => 28, 5 => 0, _ => -1 },
        }).ToList();
        Part<Template>("Skin").IsVisible = true;
        ((RadioButton)Part<Panel>("SkinType").Children[type == SKIN_TYPE.SKIN_TYPE_PIECE ? 1 : 0]).IsChecked = true;
        Part<RezovEvBoard>("MainBoard").SetSkin(skins[2]);
        view.SkinPanel.ShowSkins(skins);
    });

    static void ShowEmoji() => GameSamples.Show(view =>
    {
        var offer = new GetMagicEmojiInfoResponse { vip_gold_free_count = 3, vip_platinum_free_count = 5 };
        offer.user_emoji_info.AddRange(new[] { -1, 3, 0, 0 }.Select((left, place) => new UserEmojiInfo { emoji_id = place + 1, remain_count = left, money_use = 500 }));
        Part<Template>("MagicFaceCom").IsVisible = true;
        view.MagicPanel.Show(offer);
    });

    static T Part<T>(string name) where T : Control => AppUIManager.Inst.Stage.GetLogicalDescendants().OfType<T>().First(part => part.Name == name);
}
