using proto.magic_emoji;

namespace Mochuan.Client.Features.Play;

/// <summary>The panel from which a player throws a magic emoji at the other.</summary>
public sealed class QivGameMagicView(Template panel, Canvas sky) : Component
{
    readonly MagicService service = MagicService.Inst;

    /// <summary>The user has paid for an emoji before, and is not asked again.</summary>
    bool used_money;

    public static string Address(int? emoji) => $"ui://GoGame/MagicFace{emoji}";

    public static string QivMoney(long coins)
    {
        if (coins is >= 1000 and < 10_000)
            return StrUtil.GetStr("{0}千", coins / 1000m);
        var (power, unit) = StringHelper.UnitOf(coins);
        return $"{coins / (decimal)Math.Pow(10, power)}{unit}";
    }

    public async void Open()
    {
        panel.IsVisible = true;
        if (await service.RequestMagicEmojiList(this).Quietly() is { Reply: { } reply })
            Show(reply);
        else if (panel.Child<ItemsControl>("MagicList").ItemCount == 0)
            panel.Child<ListNotice>("notice").ShowNoAnswer();
    }

    public void Show(GetMagicEmojiInfoResponse offer)
    {
        used_money = offer.used_money == true;
        panel.Say("text", StrUtil.GetStr("黄金VIP每日送{0}次，白金VIP每日送{1}次", offer.vip_gold_free_count, offer.vip_platinum_free_count));
        panel.Child<ListNotice>("notice").ShowCount(offer.user_emoji_info.Count);
        panel.Child<ItemsControl>("MagicList").ShowRows(offer.user_emoji_info, "ui://GoGame/MagicItem", (item, emoji) =>
        {
            item.Child<Picture>("icon").Address = Address(emoji.emoji_id);
            item.Pages("status").Page = emoji.remain_count switch { < 0 => 0, 0 => 2, _ => 1 };
            item.Say("count", StrUtil.GetStr("{0}次", emoji.remain_count));
            item.Child<IconText>("price").Text = $"{emoji.money_use}";
            item.OnClick("emoji", () => Choose(emoji));
        });
    }

    public void MagicFire(PlayerSide sender, EMOJI_ID emoji)
    {
        if (Enum.IsDefined(emoji))
            new SceneObject(Object).Add(new MagicFlight(sky, sender, emoji));
    }

    protected override void OnCreated()
    {
        panel.OnClick("Colse", () => panel.IsVisible = false);
        panel.Child<ListNotice>("notice").Retry += Open;
        service.Thrown += MagicFire;
    }

    protected override void OnDestroyed() => service.Thrown -= MagicFire;

    void Choose(UserEmojiInfo emoji)
    {
        if (used_money || emoji.remain_count != 0)
            Send(emoji);
        else
            NewAlert.Confirm(StrUtil.GetStr("是否用{0}墨币兑换魔法表情\n\n 确认后不再提示", QivMoney(emoji.money_use ?? 0)), () => Send(emoji))
                .DefaultToCancel();
    }

    async void Send(UserEmojiInfo emoji)
    {
        panel.IsVisible = false;
        if (await service.RequestSendMagicEmoji(this, emoji.emoji_id) is { Reply: not null })
            used_money |= emoji.remain_count == 0;
    }
}
