using proto.skin_svr;

namespace Mochuan.Client.Features.Skins;

/// <summary>The panel with the skins of boards and stones: below the board in a game, and in <see cref="SkinWindow"/>.</summary>
public sealed class QivGameSkinView(Template panel, ChessBoardSkinType scene) : Component
{
    const int NoLimit = -1, SampleLines = 3;
    const double SecondsAfterPurchase = 0.5;

    static readonly Dictionary<SKIN_OPTION_ID, string> Options = new()
    {
        [SKIN_OPTION_ID.SKIN_OPTION_ID_USE_SELF_SKIN] = "CheckSelf",
        [SKIN_OPTION_ID.SKIN_OPTION_ID_SHARE_SKIN] = "CheckShare",
    };

    Choice tabs = null!;

    SKIN_TYPE Type => tabs.Page == 0 ? SKIN_TYPE.SKIN_TYPE_CHESSBOARD : SKIN_TYPE.SKIN_TYPE_PIECE;

    public void Open()
    {
        panel.IsVisible = true;
        AskForSkins();
        AskForOptions();
    }

    public void ShowSkins(IReadOnlyList<SkinInfo> skins)
    {
        panel.Child<ListNotice>("notice").ShowCount(skins.Count);
        panel.Child<ItemsControl>("SkinList").ShowRows(skins, "ui://GoGame/SkinItem", ShowSkin);
    }

    protected override void OnCreated()
    {
        tabs = new Choice(panel.Child<StackPanel>("SkinType"), AskForSkins);
        panel.Child<ListNotice>("notice").Retry += Open;
        // Nobody knows how they are set before the answer.
        var options = panel.Child<UniformGrid>("options");
        (options.IsVisible, options.IsEnabled) = (scene == ChessBoardSkinType.Game, false);
        foreach (var (option, name) in Options)
            panel.OnClick(name, () => SetOption(option, panel.Child<CheckBox>(name).IsChecked == true));
        this.Listen(eEventType.Pay_BuyResponse, _ => Delay(SecondsAfterPurchase, AskForSkins));
    }

    async void AskForSkins()
    {
        var type = Type;
        var answer = await SkinService.RequestGetSkinInfo(this, type, scene).Quietly();
        if (type != Type)
            return;
        ShowSkins(answer.Reply?.skin_info_list ?? []);
        if (answer.Reply is null)
            panel.Child<ListNotice>("notice").ShowNoAnswer();
    }

    async void AskForOptions()
    {
        if (await SkinService.GetOptionsRequest(this).Quietly() is not { Reply: { } reply })
            return;
        panel.Child<UniformGrid>("options").IsEnabled = true;
        foreach (var (option, name) in Options)
            panel.Child<CheckBox>(name).IsChecked = reply.option.Exists(set => set.skin_option_id == (int)option && set.value > 0);
    }

    async void SetOption(SKIN_OPTION_ID option, bool isOn)
    {
        if (!await QivGameSkinController.Inst.SetOption(option, isOn).For(this))
            panel.Child<CheckBox>(Options[option]).IsChecked = !isOn;
    }

    async void Select(SkinInfo skin)
    {
        if (await QivGameSkinController.Inst.Select(skin, scene).For(this))
            AskForSkins();
    }

    void ShowSkin(Template item, SkinInfo skin)
    {
        var sample = item.Child<MiniBoard>("icon");
        sample.Lines = SampleLines;
        sample.SetSkin(new() { skin_type = (int)SKIN_TYPE.SKIN_TYPE_CHESSBOARD });
        sample.SetSkin(skin);
        if (skin.skin_type == (int)SKIN_TYPE.SKIN_TYPE_PIECE)
        {
            sample.DrawStone((int)StoneColor.SC_BLACK, 1, 1);
            sample.DrawStone((int)StoneColor.SC_WHITE, 1, 2);
            sample.DrawStone((int)StoneColor.SC_WHITE, 0, 1);
            sample.DrawStone((int)StoneColor.SC_BLACK, 2, 0);
        }
        var days = skin.remain_day_count ?? 0;
        item.Pages("check").Page = skin.is_current_select == true ? 1 : 0;
        item.Pages("type").Page = days switch { NoLimit => 0, < 1 => 2, _ => 1 };
        item.Say("count", StrUtil.GetStr("剩{0}天", days));
        item.OnClick("skin", () => Select(skin));
    }
}
