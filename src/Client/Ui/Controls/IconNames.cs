namespace Mochuan.Client.Ui;

/// <summary>A button that shows only an icon says what it is when the pointer rests on it.</summary>
public static class IconNames
{
    /// <summary>By the icon's kind.</summary>
    static readonly FrozenDictionary<string, string> Names = new Dictionary<string, string>
    {
        ["analysis"] = "胜率",
        ["arrow-down"] = "向下",
        ["arrow-left"] = "向左",
        ["arrow-right"] = "向右",
        ["arrow-up"] = "向上",
        ["back"] = "返回",
        ["back-five"] = "后退五手",
        ["chat"] = "聊天",
        ["chevron-down"] = "展开",
        ["chevron-left"] = "上一个",
        ["chevron-right"] = "下一个",
        ["close"] = "关闭",
        ["delete"] = "删除",
        ["emoji"] = "表情",
        ["eye"] = "显示",
        ["eye-off"] = "隐藏",
        ["first"] = "到开头",
        ["forward-five"] = "前进五手",
        ["friends"] = "好友",
        ["gift"] = "礼物",
        ["help"] = "说明",
        ["last"] = "到结尾",
        ["magic"] = "魔法表情",
        ["minus"] = "减少",
        ["more"] = "更多",
        ["next"] = "前进",
        ["notice"] = "通知",
        ["phrase"] = "常用语",
        ["picture"] = "图片",
        ["plus"] = "增加",
        ["previous"] = "后退",
        ["record"] = "棋谱",
        ["recorder"] = "记谱",
        ["red-packet"] = "红包",
        ["refresh"] = "刷新",
        ["search"] = "搜索",
        ["send"] = "发送",
        ["settings"] = "设置",
        ["share"] = "分享",
        ["shop"] = "商城",
        ["sort"] = "切换",
        ["star"] = "收藏",
        ["star-full"] = "收藏",
        ["triangle"] = "标记",
        ["undo"] = "撤销",
    }.ToFrozenDictionary();

    /// <summary>The buttons, by their own names, whose icon means something else there.</summary>
    static readonly FrozenDictionary<string, string> Others = new Dictionary<string, string>
    {
        ["AddGold"] = "商城",
        ["addQivMoney"] = "商城",
        ["moneyButton"] = "商城",
        ["Btn_CloseSupportForm"] = "收起",
        ["ClearCodePhoneNumber"] = "删除",
        ["OnlineButton"] = "观战人数",
        // A cross marks a problem that was not solved.
        ["problem"] = "",
    }.ToFrozenDictionary();

    /// <summary>Every button may have a tip; which one it is, or that there is none, is found out when it is to be shown.</summary>
    public static void Install()
    {
        ToolTip.TipProperty.OverrideDefaultValue<Button>("");
        // Above the button, or below where there is no room: at the pointer it would hide what is to be pressed.
        ToolTip.PlacementProperty.OverrideDefaultValue<Button>(PlacementMode.Top);
        ToolTip.VerticalOffsetProperty.OverrideDefaultValue<Button>(0);
        // A window of its own would take the clicks on what lies under it.
        ToolTip.ShouldUseOverlayLayerProperty.OverrideDefaultValue<Button>(true);
        ToolTip.ToolTipOpeningEvent.AddClassHandler<Button>((button, e) =>
        {
            if (ToolTip.GetTip(button) is string { Length: > 0 })
                return;
            if (Of(button) is { } name)
                ToolTip.SetTip(button, new Found(name));
            else
                e.Cancel = true;
        });
    }

    /// <summary>Null where words stand on the button, or no icon that has a name.</summary>
    public static string? Of(Button button)
    {
        var shown = button.GetVisualDescendants().Where(part => part.IsEffectivelyVisible).ToList();
        if (shown.OfType<TextBlock>().Any(words => words.Text?.Any(char.IsLetter) == true) || shown.OfType<Icon>().FirstOrDefault() is not { } icon)
            return null;
        // A password's eye shows whether it is seen, and a click changes that.
        var kind = button is Eye eye ? eye.IsChecked == true ? "eye-off" : "eye" : icon.Kind;
        return (Others.GetValueOrDefault(button.Name ?? "") ?? Names.GetValueOrDefault(kind)) is { Length: > 0 } name ? StrUtil.GetStrVariable(name) : null;
    }

    /// <summary>A name as a tip. A tip that a view has given is a text, and holds.</summary>
    sealed record Found(string Name)
    {
        public override string ToString() => Name;
    }
}
