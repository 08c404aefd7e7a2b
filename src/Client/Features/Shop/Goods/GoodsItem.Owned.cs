using proto.shop;
using static proto.shop.ITEM_ID_DEFINE;

namespace Mochuan.Client.Features.Shop;

public sealed partial class GoodsItem
{
    const int Worn = 2, SecondsADay = 86_400;

    readonly MyItem? owned;

    /// <param name="sold">The same goods in the catalogue, which fill in what the item leaves out.</param>
    public GoodsItem(MyItem item, GoodsInfo? sold = null) : this(new GoodsInfo
    {
        id = (uint?)item.item_id,
        type = item.type > 0 ? (uint)item.type : sold?.type,
        sub_type = sold?.sub_type,
        expires = item.invalid_time,
        name = StringHelper.Either(item.name, sold?.name),
        detail_name = StringHelper.Either(item.detail_name, sold?.detail_name),
        app_icon_url = StringHelper.Either(item.icon_url, sold?.app_icon_url),
        app_card_desc = StringHelper.Either(item.app_card_desc, sold?.app_card_desc),
        desc = StringHelper.Either(item.desc, sold?.desc),
        backpack_desc = StringHelper.Either(item.backpack_desc, sold?.backpack_desc),
    }) => owned = item;

    public bool IsOwned => owned is not null;

    public long hasNum => owned?.item_count ?? 0;

    public bool IsAvatar => type == GoodsInfoType.GT_AVATAR;

    public bool IsBadge => type == GoodsInfoType.GT_CHAT_TAG;

    /// <summary>Avatars and badges are not counted: they run out.</summary>
    public bool IsTimed => IsAvatar || IsBadge;

    /// <summary>A second avatar or badge would add no time, so neither do two packs that hold one.</summary>
    public bool IsSoldSingly => IsTimed
        || cfg.goods.Exists(inside => (GoodsInfoType)(inside.type ?? 0) is GoodsInfoType.GT_AVATAR or GoodsInfoType.GT_CHAT_TAG);

    public bool IsOwnedExpired => IsOwned && IsTimed && SecondsLeft < 1;

    public bool IsGradeCard => (ITEM_ID_DEFINE)id is ITEM_QILI_CHANGE or ITEM_FLY_CUTTER_GRADE_CHANGE;

    public bool IsRecordCard => (ITEM_ID_DEFINE)id is ITEM_RECORD_CHANGE or ITEM_FLY_CUTTER_RECORD_CHANGE;

    /// <summary>It is used either for Go or for fly-cutter games.</summary>
    public bool IsSpecialUse => IsGradeCard || IsRecordCard;

    public bool IsUsing => IsBadge && owned?.item_state is not (0 or null)
        ? owned.item_state == Worn
        : owned?.is_using ?? (owned?.item_state == Worn || IsWearingAvatar);

    public bool IsWearingAvatar => IsAvatar && (owned?.is_using ?? (sub_type != 0 ? sub_type : id) == UserInfoData.Inst.Self.avatarid);

    public string OwnedCountText =>
        !IsTimed ? $"x{hasNum}" : IsOwnedExpired ? StrUtil.GetStr("已过期") : StrUtil.GetStr("{0}天", SecondsLeft / SecondsADay);

    long SecondsLeft => expires - UtilityTools.GetUtcTimeStamp();
}
