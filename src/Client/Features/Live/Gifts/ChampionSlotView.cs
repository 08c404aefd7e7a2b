using proto.champion;

namespace Mochuan.Client.Features.Live;

/// <summary>What lies over the board while gifts are given: the user's own combos, and for a moment anybody's great gift.</summary>
public sealed class ChampionSlotView(Template panel, Func<bool> isChatOpen) : Component
{
    const double SecondsUntilSound = 0.5;

    static readonly Dictionary<GiftCategory, double> SecondsShown = new()
    {
        [GiftCategory.ROCKET] = 1.8,
        [GiftCategory.GIFT_QI_SHEN_FU_TI] = 2,
        [GiftCategory.GIFT_YI_TIAN_TU_LONG] = 2.5,
    };

    readonly ChampionModel model = ChampionModel.Inst;
    DelayedCall? hiding;

    protected override void OnCreated()
    {
        model.WhenChanged(this, UpdateDisplay);
        this.Listen(eEventType.GRANDSTAND_SHOW_GIFT, data => ShowGift((GiftCategory)(int)data[0], (long)data[1]));
    }

    void UpdateDisplay() => panel.Child<ItemsControl>("slots").ShowRows(model.Combos.Reverse().ToList(), "ui://Grandstand/ChampionSlot", (slot, combo) =>
    {
        var self = UserInfoData.Inst.Self;
        slot.Child<Picture>("Avatar").Address = LoginCommonHelp.GetAvatarUrl(self);
        slot.Say("name", self.userName);
        slot.Say("desc", StrUtil.GetStr("声援“{0}”", combo.ReceiverName));
        slot.Child<Picture>("giftType").Address = ChampionModel.Picture(combo.Gift.id);
        slot.Say("count", $"×{combo.Count}");
    });

    void ShowGift(GiftCategory gift, long receiver)
    {
        var side = LiveInfo.Game.GetPlayerColor(receiver);
        if (!SecondsShown.TryGetValue(gift, out var seconds) || !isChatOpen() || side == StoneColor.SC_NONE)
            return;
        var picture = panel.Child<Picture>("greatGift");
        picture.Address = ChampionModel.Picture((int)gift);
        picture.Classes.Add("shown");
        // The god of go comes to one player, and so stands below that side.
        panel.Pages("Side").Page = gift == GiftCategory.GIFT_QI_SHEN_FU_TI ? (int)side : 0;
        hiding?.Stop();
        hiding = Delay(seconds, () => picture.Classes.Remove("shown"));
        if (gift == GiftCategory.GIFT_YI_TIAN_TU_LONG && XmlSetting.Inst.m_AnimationAudio)
            Delay(SecondsUntilSound, () => ShareSounds.Inst.PlaySound(GameResPath.Yitiantulong));
    }
}
