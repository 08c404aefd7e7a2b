using proto.item_mgr;

namespace Mochuan.Practice.FlyCutter;

/// <summary>Hands out the day's free cards for the double field. They do not pile up: the hand is filled once a day.</summary>
sealed class FreeCardServer(PracticeContext practice)
{
    public const int CardsADay = 2;

    long? Award => practice.Rooms.Field(FlyCutterFieldIds.Double)?.capital_money;

    public static void AddTo(PracticeContext practice)
    {
        var (cards, server) = (new FreeCardServer(practice), practice.Gateway.Server(Servers.SVR_TYPE_ITEM_MGR));
        server.On(MessageID.OBTAIN_MULTI_FREE, cards.Grant);
        server.On(MessageID.GET_MULTI_FREE, from => new GetMultiFreeResponse { result = 0, count = cards.Held(from), winner_award_money = cards.Award });
    }

    int Held(Session from) => (int)practice.Wallet.Balance(from.Uid, Stakes.FreeCard);

    ObtainMultiFreeResponse Grant(Session from)
    {
        var count = practice.Counters.TryUse(from.Uid, "fly cutter.cards", 1) ? Math.Max(0, CardsADay - Held(from)) : 0;
        practice.Wallet.Give(from.Uid, Stakes.FreeCard, count, "每日免费卡");
        return new() { result = 0, obtain_count = count, winner_award_money = Award };
    }
}
