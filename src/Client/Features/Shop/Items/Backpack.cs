using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>What the user owns, as the server has last told it.</summary>
public sealed class Backpack : SessionSingleton<Backpack>
{
    List<MyItem> items = [], avatars = [];

    public bool IsKnown { get; private set; }

    public IReadOnlyList<GoodsItem> MyItemList => items.ConvertAll(WithCatalogue);

    /// <summary>Empty with the older shop, which lists avatars among the items.</summary>
    public IReadOnlyList<GoodsItem> MyAvatarList => avatars.ConvertAll(WithCatalogue);

    /// <summary>False when no answer came.</summary>
    public async Task<bool> Refresh(int outOfTime = ChannelMgr.OutOfTime)
    {
        if (ShopHelp.UseRevampShopUi)
        {
            if ((await ShopCommand.M_FetchBackpackItemRequest(this, outOfTime).Quietly()).Reply is not { } both)
                return false;
            Apply(both.item_list, both.avatar_list);
            return true;
        }
        if ((await ShopCommand.RequestMyItemList(this, outOfTime).Quietly()).Reply is not { } all)
            return false;
        Apply(all.item_list, []);
        return true;
    }

    public void Apply(List<MyItem> ownedItems, List<MyItem> ownedAvatars)
    {
        (items, avatars, IsKnown) = (ownedItems, ownedAvatars, true);
        Msgs.Inst.Fire(eEventType.MTID_M_FETCH_BACKPACK_ITEM);
    }

    static GoodsItem WithCatalogue(MyItem item) => new(item, ShopModel.Inst.GetGoodsConfigByID(item.item_id ?? 0)?.cfg);
}
