using LegacyQivwq;
using proto;
using proto.shop;
using static proto.shop.GoodsInfoType;
using static proto.shop.ITEM_ID_DEFINE;
using static proto.shop.QSHOP_MSG_ID;

namespace Mochuan.Practice.Shop;

/// <summary>Lists what a user owns, and carries out its use.</summary>
sealed class ItemServer(PracticeContext practice)
{
    const int Refused = ShopServer.Refused, NameTaken = -1406, ForGo = 0;

    /// <summary>A card leads up to 3 dan, and is not for 7 dan and above.</summary>
    const int HighestNewGrade = 20, LowestFixedGrade = 24;

    const double SecondsBetweenSweeps = 60;

    readonly Belongings belongings = practice.Shop.Belongings;

    public static void AddTo(PracticeContext practice)
    {
        var (items, server) = (new ItemServer(practice), practice.Gateway.Server(Servers.SVR_TYPE_SHOP));
        server.On(MTID_M_FETCH_BACKPACK_ITEM, items.Backpack);
        server.On(MTID_FETCH_MY_ITEM_LIST, items.ItemList);
        server.On<QivUseItemRequest, QivUseItemResponse>(MTID_QIV_USE_ITEM, (from, request) =>
            new() { result = Result(items.Wear(from, request.item_id)), item_id = request.item_id });
        server.On<QivCancelUseItemRequest, QivCancelUseItemResponse>(MTID_QIV_CANCEL_USE_ITEM, (from, request) =>
            new() { result = Result(items.belongings.TakeOffBadge(from.Uid, request.item_id ?? 0)), item_id = request.item_id });
        server.On<ChangeFlyCutterGradeRequest, ChangeFlyCutterGradeResponse>(MTID_CHANGE_FLY_CUTTER_GRADE, items.ChangeGrade);
        server.On<ChangeFlyCutterRecordRequest, ChangeFlyCutterRecordResponse>(MTID_CHANGE_FLY_CUTTER_RECORD, items.ClearRecord);
        practice.TransitLink.Messages.On<MobileUseItemRequest, UseItemResponse>(
            MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM, items.Use);
        practice.Every(SecondsBetweenSweeps, items.belongings.TakeOffExpiredAvatars);
    }

    static int Result(bool isDone) => isDone ? 0 : Refused;

    M_FetchBackpackItemResponse Backpack(Session from)
    {
        var reply = new M_FetchBackpackItemResponse { result = 0 };
        foreach (var item in belongings.Open(from.Uid))
            (item.type == (int)GT_AVATAR ? reply.avatar_list : reply.item_list).Add(item);
        return reply;
    }

    FetchMyItemListResponse ItemList(Session from)
    {
        var reply = new FetchMyItemListResponse { result = 0 };
        reply.item_list.AddRange(belongings.Open(from.Uid));
        return reply;
    }

    bool Wear(Session from, int? id) => practice.Shop.Catalogue.Find(id) is { IsTimed: true } goods && belongings.Wear(from.Uid, goods);

    UseItemResponse Use(Session from, MobileUseItemRequest request) => new()
    {
        item_id = request.item_id,
        error_code = request.item_id == (int)ITEM_NICKNAME_CHANGE ? Rename(practice.Accounts[from.Uid], request.new_nickname?.Trim() ?? "")
            : practice.Shop.Uses.TryGetValue(request.item_id, out var use)
                ? Use(practice.Accounts[from.Uid], (ITEM_ID_DEFINE)request.item_id, use)
            : Result(Wear(from, request.item_id)),
    };

    /// <summary>The use's own code tells the client why it was refused.</summary>
    int Use(Account account, ITEM_ID_DEFINE item, Func<long, int> use)
    {
        var refusal = 0;
        var result = Spend(account, [item], () => (refusal = use(account.Uid)) == 0);
        return refusal != 0 ? refusal : result;
    }

    int Rename(Account account, string name)
    {
        if (name == account.Nickname || practice.Accounts.IsTaken(name, account))
            return NameTaken;
        return Spend(account, [ITEM_NICKNAME_CHANGE], () =>
        {
            if (!LoginPages.IsGoodName(name))
                return false;
            account.Nickname = name;
            return true;
        });
    }

    ChangeFlyCutterGradeResponse ChangeGrade(Session from, ChangeFlyCutterGradeRequest request)
    {
        var (account, grade) = (practice.Accounts[from.Uid], request.new_grade ?? -1);
        return new() { result = Spend(account, [ITEM_QILI_CHANGE, ITEM_FLY_CUTTER_GRADE_CHANGE], Change) };

        bool Change()
        {
            if (request.op_type != ForGo)
                return practice.FlyCutterRecords.SetGrade(from.Uid, grade);
            if (grade is < 0 or > HighestNewGrade || grade == account.Grade || account.Grade >= LowestFixedGrade)
                return false;
            (account.Grade, account.Recent) = (grade, "");
            return true;
        }
    }

    ChangeFlyCutterRecordResponse ClearRecord(Session from, ChangeFlyCutterRecordRequest request)
    {
        var account = practice.Accounts[from.Uid];
        return new() { result = Spend(account, [ITEM_RECORD_CHANGE, ITEM_FLY_CUTTER_RECORD_CHANGE], Clear) };

        bool Clear()
        {
            if (request.op_type != ForGo)
                return practice.FlyCutterRecords.Clear(from.Uid);
            if (account.Grade >= LowestFixedGrade || account is { Won: 0, Lost: 0, Drawn: 0 })
                return false;
            (account.Won, account.Lost, account.Drawn, account.Recent) = (0, 0, 0, "");
            return true;
        }
    }

    /// <summary>Takes one of the cards if the user has one and the change is made.</summary>
    int Spend(Account account, ITEM_ID_DEFINE[] cards, Func<bool> change)
    {
        var card = cards.Select(id => Asset.Item((int)id)).FirstOrDefault(item => practice.Wallet.Balance(account.Uid, item) > 0);
        if (card is null || !change())
            return Refused;
        practice.Accounts.Save(account);
        return Result(practice.Wallet.TryTake(account.Uid, card, 1, "使用道具"));
    }
}
