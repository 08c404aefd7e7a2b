using Mochuan.Client.Net;
using Mochuan.Practice;
using Mochuan.Practice.Guess;
using Mochuan.Practice.Money;
using Mochuan.Tests.Features.Guess;
using Mochuan.Tests.Practice;
using proto.game;
using proto.privatechat;
using proto.shop;
using ProtoBuf;
using support;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// Two users play, chat, stake and buy, while the service is killed again and again, mostly in the middle of a request. What it has
/// confirmed is there afterwards, what it has refused is not, and what it has not answered is there as a whole or not at all.
/// RANDOM_USE_SEED tries another seed, KILLS more kills.
/// </summary>
public sealed class KilledServiceTests : IDisposable
{
    const int Field = 106, Goods = 20003, Price = 100, Points = 200, MovesOfALongGame = 40, MostMessages = 25;
    const long Fortune = 1_000_000_000;

    /// <summary>Long enough for the games of the house to end and others to begin.</summary>
    const double DaysAway = 0.02;

    /// <summary>So much thinking may be forgotten.</summary>
    const double SecondsForgotten = 6;

    static readonly int Kills = int.TryParse(Environment.GetEnvironmentVariable("KILLS"), out var kills) ? kills : 200;

    readonly PracticeService service = new();
    readonly Random chance = new(RandomUseTests.FirstSeed);
    readonly List<Deed> deeds = [];
    readonly List<(int? X, int? Y)> moves = [];
    PracticePlayer black, white;
    int serial, checkedDeeds;
    long game;
    bool isBeginning;

    /// <summary>The one that was not answered.</summary>
    (int X, int Y)? openMove;

    public KilledServiceTests()
    {
        (black, white) = (service.LogIn("甲"), service.LogIn("乙"));
        foreach (var player in Both)
            service.Context.Wallet.TryApply("test", new(player.Uid, Asset.Coins, Fortune), new(player.Uid, Asset.Diamonds, Fortune));
    }

    PracticePlayer[] Both => [black, white];

    public void Dispose() => service.Dispose();

    [Fact]
    public void Nothing_that_was_confirmed_is_ever_lost()
    {
        for (var kill = 0; kill < Kills; kill++)
        {
            var messages = chance.Next(1, MostMessages);
            service.Context.Gateway.Faults.Loses = (_, _) =>
            {
                if (!service.IsDead && !isBeginning && --messages == 0)
                    service.Kill();
                return service.IsDead;
            };
            while (!service.IsDead)
                Act();
            ComeBack();
        }
        service.PassDays(1);
        service.Until(() => Count($"SELECT count(*) FROM open_stakes WHERE uid IN ({black.Uid}, {white.Uid})") == 0);
        checkedDeeds = 0;
        CheckDeeds();
        foreach (var player in Both)
        {
            var (games, account) = (service.Context.PlayedGames.Of(player.Uid, int.MaxValue), service.Context.Accounts[player.Uid]);
            Assert.Equal((games.Count, games.Count(each => each.WinnerUid == player.Uid)), (account.Won + account.Lost, account.Won));
        }
        var done = deeds.Where(deed => deed.IsDone == true).GroupBy(deed => deed.Kind).ToDictionary(kind => kind.Key, kind => kind.Count());
        TestContext.Current.TestOutputHelper!.WriteLine($"{string.Join(", ", done)}; {deeds.Count(deed => deed.IsDone is null)} without an answer");
        Assert.All(new[] { "chat", "stake", "purchase", "game" }, kind => Assert.InRange(done.GetValueOrDefault(kind), Kills / 20, int.MaxValue));
    }

    void Begin()
    {
        isBeginning = true;
        (black, white) = service.BeginGame(Field);
        isBeginning = false;
        moves.Clear();
        game = service.Server.Games.Find(black.Uid)!.Id;
    }

    void Act()
    {
        if (!service.Server.Games.IsPlaying(black.Uid))
            Begin();
        var player = Both[chance.Next(2)];
        serial++;
        switch (chance.Next(8))
        {
            case 0:
                Chat(player);
                break;
            case 1:
                Buy(player);
                break;
            case 2:
                Stake(player);
                break;
            case 3 when moves.Count > MovesOfALongGame || chance.Next(6) == 0:
                Resign(player);
                break;
            default:
                Move();
                break;
        }
    }

    void Chat(PracticePlayer player)
    {
        var text = $"第{serial}句";
        var reply = Ask<SendChatRequest, SendChatResponse>(player, ServerType.SVR_TYPE_PRIVATECHAT, 1001,
            new() { target_uid = Both.Single(other => other != player).Uid, content = text });
        // Each partner has a copy.
        deeds.Add(new("chat", reply is null ? null : reply.err_code == 0, 2, $"SELECT count(*) FROM private_messages WHERE content = {text}"));
    }

    void Buy(PracticePlayer player)
    {
        var (paid, bought) = (-Price * serial, Points * serial);
        var reply = Ask<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(player, ServerType.SVR_TYPE_SHOP, 2003,
            new() { item_id = Goods, item_count = serial, diamond_count = -paid });
        deeds.Add(new("purchase", reply is null ? null : reply.result == 0, 2, $"""
            SELECT count(*) FROM ledger WHERE uid = {player.Uid}
                AND (asset = {Asset.Diamonds.Name} AND amount = {paid} OR asset = {Asset.AiPoints.Name} AND amount = {bought})
            """));
    }

    void Stake(PracticePlayer player)
    {
        var coins = StakesOnHouseGamesTests.Stake + serial;
        var on = HouseGame();
        player.Say(ServerType.SVR_TYPE_SUPPORT_SVR_MGR, StakesOnHouseGamesTests.Envelope,
            StakesOnHouseGamesTests.Request(on, number: 1, new() { bet_uid = on.Match.Rule.black_uid, money = coins }));
        int? result = null;
        while (result is null && Hear<BetGameMsg>(player, ServerType.SVR_TYPE_SUPPORT_SVR_MGR, StakesOnHouseGamesTests.Envelope) is { } heard)
            result = heard.msg_id == 1001 ? NetMessage.DecodeProto<BetResponse>(heard.data)!.result : null;
        deeds.Add(new("stake", result is null ? null : result == 0, 1, $"""
            SELECT (SELECT count(*) FROM open_stakes WHERE uid = {player.Uid} AND amount - fee = {coins})
                + (SELECT count(*) FROM past_stakes WHERE uid = {player.Uid} AND worth = {coins})
            """));
    }

    SupportableGame HouseGame()
    {
        using var scope = service.Server.World.Enter();
        return StakesOnHouseGamesTests.NewestIn(service.Context.Broadcasts);
    }

    void Resign(PracticePlayer player)
    {
        var reply = Ask<GiveUpRequest, GiveUpResponse>(player, ServerType.GAME_SVR, (int)GoGameMessageID.GC_GIVE_UP_REQUEST, new());
        deeds.Add(new("game", reply is null ? null : reply.result == 0, 1, $"SELECT count(*) FROM games WHERE id = {game}"));
    }

    /// <summary>The stones lie apart, so that none is taken.</summary>
    void Move()
    {
        var (mover, x, y) = (Both[moves.Count % 2], moves.Count % 9 * 2, moves.Count / 9 * 2);
        var request = new SetPieceRequest { x = x, y = y, check_syn = new() { syn_seq_id = moves.Count } };
        var reply = Ask<SetPieceRequest, SetPieceResponse>(mover, ServerType.GAME_SVR, (int)GoGameMessageID.GC_SET_PIECE_REQUEST, request);
        if (reply is null)
            openMove = (x, y);
        else
            moves.Add((x, y));
        Assert.Equal(0, reply?.result ?? 0);
    }

    void ComeBack()
    {
        var before = Clocks();
        service.PassDays(DaysAway);
        service.Restart();
        foreach (var player in Both)
        {
            player.CutLine();
            player.Connect();
        }
        CheckDeeds();
        Assert.Equal(0, Count($"""
            SELECT count(*) FROM balances WHERE balance != (SELECT sum(amount) FROM ledger WHERE ledger.uid = balances.uid AND ledger.asset = balances.asset)
            """));
        if (Count($"SELECT count(*) FROM games WHERE id = {game}") == 0)
            CheckGame(before);
        openMove = null;
    }

    void CheckDeeds()
    {
        foreach (var deed in deeds.Skip(checkedDeeds))
        {
            var found = Count(deed.Find);
            Assert.True(deed.IsDone switch { true => found == deed.Traces, false => found == 0, null => found == 0 || found == deed.Traces }, $"{deed}: {found}");
        }
        checkedDeeds = deeds.Count;
    }

    void CheckGame(double[] clocks)
    {
        var states = Array.ConvertAll(Both, player => player.Ask<FetchGameEnvRequest, FetchGameEnvResponse>(GoGameMessageID.GC_FETCH_GAME_ENV_REQUEST, new()));
        if (openMove is var (x, y) && states[0].stone_moves.Count > moves.Count)
            moves.Add((x, y));
        Assert.All(states, state => Assert.Equal(moves, state.stone_moves.Select(stone => (stone.x, stone.y))));
        Assert.All(clocks.Zip(Clocks()), each => Assert.InRange(each.Second - each.First, -SecondsForgotten, SecondsForgotten));
    }

    double[] Clocks() => service.Server.Games.Find(black.Uid) is { } room ? Array.ConvertAll(Both, player => room.Match.Clock(room.SeatOf(player.Uid)!.Side).Left.Main) : [];

    long Count(FormattableString sql) => service.Context.Database.Number(sql);

    /// <summary>Null when the service has died before it answered.</summary>
    TReply? Ask<T, TReply>(PracticePlayer from, int server, int id, T request) where T : class, IExtensible where TReply : class, IExtensible
    {
        from.Say(server, id, request);
        return Hear<TReply>(from, server, id);
    }

    T? Hear<T>(PracticePlayer player, int server, int id) where T : class, IExtensible
    {
        service.Until(() => service.IsDead || player.HasHeard(server, id));
        return player.HasHeard(server, id) ? player.Hear<T>(server, id) : null;
    }

    /// <param name="IsDone">As the service has answered; null when it has not.</param>
    /// <param name="Traces">How many rows it leaves, which the query counts.</param>
    sealed record Deed(string Kind, bool? IsDone, int Traces, FormattableString Find);
}
