using System.Diagnostics;
using System.Runtime.CompilerServices;
using Mochuan.Practice.Storage;

namespace Mochuan.Tests.Practice;

public sealed class WalletTests
{
    const string TradingFolder = "MOCHUAN_TEST_TRADING_FOLDER";
    const long Buyer = 1, Seller = 2, Coins = 1_000_000;

    static readonly Asset Card = Asset.Item(7);

    [Theory]
    [InlineData(true, 0, -10L)]
    [InlineData(false, 10, -11L)]
    [InlineData(false, 10, -6L, -6L)]
    [InlineData(true, 3, 5L, -12L)]
    [InlineData(false, 10, -12L, 5L)]
    public void Changes_are_made_all_or_not_at_all_and_never_go_below_zero(bool isMade, long left, params long[] amounts)
    {
        using var test = new TestWorld();
        var wallet = Open(test.World);
        wallet.Give(Buyer, Asset.Coins, 10, "gift");
        Assert.False(wallet.TryTake(Buyer, Asset.Coins, -1, "trick"));

        Assert.Equal(isMade, wallet.TryApply("trade", [new(Buyer, Card, 1), .. amounts.Select(amount => new WalletChange(Buyer, Asset.Coins, amount))]));

        test.Restart();
        wallet = Open(test.World);
        Assert.Equal(left, wallet.Balance(Buyer, Asset.Coins));
        Assert.Equal(left, wallet.Ledger(Buyer, Asset.Coins, 10).Sum(entry => entry.Amount));
        Assert.Equal(isMade ? [(7, 1L)] : [], wallet.Items(Buyer));
    }

    [Fact]
    public void A_killed_process_loses_no_confirmed_trade_and_leaves_none_half_done()
    {
        using var test = new TestWorld();
        Open(test.World).Give(Buyer, Asset.Coins, Coins, "gift");
        for (var kills = 0; kills < 5; kills++)
        {
            // Closed here, the file has to be recovered after each kill.
            test.Restart();
            var confirmed = TradeAndKill(test.World.Folders.Private, trades: 200);

            var wallet = Open(test.World);
            var cards = wallet.Balance(Buyer, Card);
            Assert.InRange(cards, confirmed, confirmed + 1);
            foreach (var (uid, asset, balance) in new[] { (Buyer, Card, cards), (Buyer, Asset.Coins, Coins - 3 * cards), (Seller, Asset.Coins, 3 * cards) })
                Assert.Equal((balance, balance), (wallet.Balance(uid, asset), wallet.Ledger(uid, asset, int.MaxValue).Sum(entry => entry.Amount)));
        }
    }

    /// <summary>Started with the variable, the test program is the process to be killed: it confirms each trade with the number of cards.</summary>
    [ModuleInitializer]
    internal static void TradeUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(TradingFolder) is not { } folder)
            return;
        var world = new World(new Folders(folder, folder, _ => null));
        world.MakeCurrent();
        var (database, wallet) = (world.Single<Database>(), Open(world));
        for (var trade = 0; trade < Coins / 3; trade++)
            database.Transact(() =>
            {
                wallet.TryApply("trade", new(Buyer, Asset.Coins, -3), new(Seller, Asset.Coins, 3));
                var cards = wallet.Balance(Buyer, Card) + 1;
                database.AfterCommit(() => Console.WriteLine(cards));
                wallet.Give(Buyer, Card, 1, "trade");
            });
        Environment.Exit(1);
    }

    /// <summary>Returns the last confirmation. The process trades on until the signal hits it.</summary>
    static long TradeAndKill(string folder, int trades)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        start.Environment[TradingFolder] = folder;
        using var process = Process.Start(start)!;
        var last = "";
        for (var heard = 1; process.StandardOutput.ReadLine() is { } line; heard++)
        {
            last = line;
            if (heard == trades)
                process.Kill();
        }
        process.WaitForExit();
        return long.Parse(last);
    }

    static Wallet Open(World world) => new(world.Single<Database>(), world);
}
