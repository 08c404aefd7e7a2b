using proto.game;

namespace Mochuan.Practice.FlyCutter;

/// <summary>Entry fees, stakes and prizes. All are moved when the game ends, so one that breaks off costs nothing. House players neither pay nor earn.</summary>
public sealed class Stakes(PracticeContext practice)
{
    public const string Winnings = "飞刀对局获胜";

    const string Fee = "飞刀对局门票", Losses = "飞刀对局落败";

    /// <summary>What the winner of a series gets on top.</summary>
    public const int CardsForASeries = 1;

    /// <summary>Pays the entry fee of the double field.</summary>
    public static readonly Asset FreeCard = new("free multi-game card");

    Wallet Wallet => practice.Wallet;

    public static bool IsTooShort(PlayedGame game) => game.MoveCount < UIHelper.LeastFlyCutterMoves;

    public bool CanAfford(Account player, FieldCfg field) => Purse(player) >= MostLost(player, field);

    /// <summary>What the user can lose in the game or series that he plays now. If he staked it elsewhere before the end, the winner would not get it.</summary>
    public long InPlay(long uid) =>
        practice.Games.Find(uid) is { Match.IsFlyCutter: true } and ({ Match.Outcome: null } or { IsBetweenGames: true }) and var room
            ? MostLost(practice.Accounts[uid], room.Field, room.Multiple)
            : 0;

    /// <summary>The winner of a game that is too short keeps his fee, and gets the plain stake and no prize.</summary>
    internal void Settle(GameRoom room, PlayedGame game)
    {
        var (field, isShort) = (room.Field, IsTooShort(game));
        var players = room.Seats.Select(seat => seat.Account).ToList();
        var winner = players.Find(player => player.Uid == game.WinnerUid);
        foreach (var player in players.Where(player => !isShort || player != winner))
            if (!HasCard(player, field) || !Wallet.TryTake(player.Uid, FreeCard, 1, Fee))
                Take(player, field.fee_money ?? 0, Fee);
        if (winner is null)
            return;

        var plain = field.capital_money ?? 0;
        var stake = Math.Min(plain * room.Multiple, players.Min(Purse));
        Take(players.Single(player => player != winner), stake, Losses);
        if (!winner.IsHouse)
        {
            var prize = isShort ? 0 : Prize(winner, field);
            room.HasPrizeLeft = isShort || prize == (field.win_award_money ?? 0);
            Wallet.Give(winner.Uid, Asset.Coins, isShort ? Math.Min(plain, stake) : stake + prize, Winnings);
            Wallet.Give(winner.Uid, FreeCard, room.IsSeries ? CardsForASeries : 0, Winnings);
        }
    }

    long MostLost(Account player, FieldCfg field, int multiple = 1) =>
        (field.capital_money ?? 0) * multiple + (HasCard(player, field) ? 0 : field.fee_money ?? 0);

    long Prize(Account winner, FieldCfg field) =>
        field.max_award_num_per_day is not (> 0 and var limit) || practice.Counters.TryUse(winner.Uid, $"fly cutter.prizes {field.field_id}", limit)
            ? field.win_award_money ?? 0
            : 0;

    bool HasCard(Account player, FieldCfg field) => field.field_id == FlyCutterFieldIds.Double && Wallet.Balance(player.Uid, FreeCard) > 0;

    long Purse(Account player) => player.IsHouse ? long.MaxValue : Wallet.Balance(player.Uid, Asset.Coins);

    void Take(Account player, long coins, string reason)
    {
        if (!player.IsHouse)
            Wallet.TryTake(player.Uid, Asset.Coins, Math.Min(coins, Purse(player)), reason);
    }
}
