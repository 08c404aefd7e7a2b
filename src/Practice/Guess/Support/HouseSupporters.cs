namespace Mochuan.Practice.Guess;

/// <summary>House players stake too, so that a lone watcher has somebody to win from and sees the odds move.</summary>
static class HouseSupporters
{
    const int Thousand = 1000, MostThousands = 20;
    const double ChanceAtAMove = .3;

    /// <summary>Backs both sides when a stage opens, and now and then one of them after a move.</summary>
    public static void Follow(PracticeContext practice, Bookmaker book, SupportPool pool)
    {
        var stage = pool.Stage;
        if (!pool.IsOpen(stage))
            return;
        StoneColor[] sides = [StoneColor.SC_WHITE, StoneColor.SC_BLACK];
        if (pool.Coins(stage) == 0)
            Array.ForEach(sides, Back);
        else if (pool.HouseMove != pool.Moves && practice.Chance.NextDouble() < ChanceAtAMove)
            Back(sides[practice.Chance.Next(sides.Length)]);
        pool.HouseMove = pool.Moves;

        void Back(StoneColor side)
        {
            long[] free =
            [
                .. HousePlayers.Uids.Where(uid => pool.SideOf(uid) == StoneColor.SC_NONE
                    && book.SupportsLeft(pool, uid, stage) > 0 && pool.Of(uid, stage).TrueForAll(taken => taken.Side == side)),
            ];
            if (free.Length == 0)
                return;
            var (supporter, coins) = (free[practice.Chance.Next(free.Length)], practice.Chance.Next(2, MostThousands + 1) * Thousand);
            var lacking = coins + SupportTerms.Fee(coins) - practice.Wallet.Balance(supporter, Asset.Coins);
            practice.Wallet.Give(supporter, Asset.Coins, Math.Max(0, lacking), "陪练津贴");
            book.Take(pool, supporter, stage, pool.Player(side), coins);
        }
    }
}
