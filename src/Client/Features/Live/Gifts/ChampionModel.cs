using proto.champion;

namespace Mochuan.Client.Features.Live;

/// <summary>The gifts on offer, those on their way, and the watched game's ranking of givers.</summary>
public sealed class ChampionModel : WatchedSingleton<ChampionModel>
{
    const double SecondsToRest = 2;

    readonly List<Combo> combos = [];

    /// <summary>The user has agreed once to pay coins for gifts.</summary>
    public bool Bought { get; set; }

    public bool AllowChampion { get; set; }

    public List<Gift> Gifts { get; set; } = [];

    public List<PresentHistory> PresentHistorys { get; } = [];

    public GetGameTopListResponse? CurRooomChampionDetial { get; set; }

    public GetGamePresentSumResponse? GetGamePresentSumResponse { get; set; }

    public bool ShowChampion => AllowChampion && LiveInfo.Inst.CurRoomAllowChampion;

    /// <summary>In the order in which they began.</summary>
    public IReadOnlyList<Combo> Combos => combos;

    public static string Picture(int? giftId) => $"ui://Grandstand/big_id_{giftId}";

    public int CountOf(Gift gift, long receiver) => Find(gift, receiver)?.Count ?? 0;

    /// <summary>One more of a gift for a player. The whole combo is bought when it has rested, for the game in which it began.</summary>
    public void AddToCombo(Gift gift, long receiver, string receiverName)
    {
        if (Find(gift, receiver) is not { } combo)
            combos.Add(combo = new Combo(gift, receiver, receiverName, ChampionSvrCommand.WatchedGame));
        combo.Count++;
        combo.Purchase?.Stop();
        combo.Purchase = Delay(SecondsToRest, () =>
        {
            combos.Remove(combo);
            ChampionSvrCommand.BuyAndPresentRequest(gift.id ?? 0, combo.Count, receiver, combo.Game);
            TellChange();
        });
        TellChange();
    }

    /// <summary>A page that comes again replaces itself and those behind it.</summary>
    public void AddItemToPresentHistorys(int page, int pageCount, List<PresentHistory> history)
    {
        var first = (int)Math.Clamp((page - 1L) * pageCount, 0, PresentHistorys.Count);
        PresentHistorys.RemoveRange(first, PresentHistorys.Count - first);
        PresentHistorys.AddRange(history);
    }

    Combo? Find(Gift gift, long receiver) =>
        combos.Find(combo => combo.Gift.id == gift.id && combo.Receiver == receiver && BroadcastCommand.Inst.IsSameRoomKey(combo.Game.Room));

    public sealed record Combo(Gift Gift, long Receiver, string ReceiverName, (Common.RoomKey Room, int Number) Game)
    {
        public int Count { get; set; }

        internal DelayedCall? Purchase { get; set; }
    }
}
