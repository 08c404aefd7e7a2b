using Mochuan.Practice.Game;
using Mochuan.Practice.Guess;
using Mochuan.Tests.Features.Guess;
using Mochuan.Tests.Practice;
using proto.game;
using proto.privatechat;
using proto.shop;
using ProtoBuf;
using support;
using vote_svr;
using static proto.privatechat.PRICHAT_MSG_ID;
using static proto.shop.QSHOP_MSG_ID;
using static support.SupportSvrMgrClientMsgID;
using static vote_svr.VoteSvrMgrClientMsgID;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// Two users play, chat, stake, vote and buy, while the service is killed again and again, mostly in the middle of a request, runs out of
/// disk, cannot commit, loses a file, or stands still for a minute. Whoever has had no answer asks the next service again. What was
/// confirmed is there once, what was refused is not there at all. RANDOM_USE_SEED tries another seed, BAD_DAYS more days.
/// </summary>
public sealed partial class KilledServiceTests : IDisposable
{
    const int Goods = 20003, Price = 100, Points = 200, MovesOfALongGame = 40, MostMessages = 25, ActsAfterStandstill = 10, CoinsOfLastSeconds = 20;
    const long Fortune = 1_000_000_000;

    /// <summary>Long enough for the games of the house to end and others to begin.</summary>
    const double DaysAway = 0.02;

    /// <summary>So much thinking may be forgotten.</summary>
    const double SecondsForgotten = 6;

    static readonly int BadDays = int.TryParse(Environment.GetEnvironmentVariable("BAD_DAYS"), out var days) ? days : 60;

    /// <summary>To each of them something is added by a request or while time passes.</summary>
    static readonly string[] Tables = ["ledger", "running_games", "games", "private_messages", "open_stakes", "answers"];

    readonly PracticeService service = new();
    readonly Random chance = new(RandomUseTests.FirstSeed);
    readonly List<Deed> deeds = [];
    readonly List<(int? X, int? Y)> moves = [];
    PracticePlayer black, white;
    int serial, votes, checkedDeeds, unanswered;
    long game;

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
        Live(BadDays, Act, Tables);
        service.PassDays(1);
        service.Until(() => Count($"SELECT count(*) FROM open_stakes WHERE uid IN ({black.Uid}, {white.Uid})") == 0);
        checkedDeeds = 0;
        CheckDeeds();
        foreach (var player in Both)
        {
            var (games, account) = (service.Context.PlayedGames.Of(player.Uid, int.MaxValue), service.Context.Accounts[player.Uid]);
            Assert.Equal((games.Count, games.Count(each => each.WinnerUid == player.Uid)), (account.Won + account.Lost, account.Won));
        }
        CheckKinds("chat", "game", "purchase", "stake", "vote");
    }

    /// <summary>Each day ends with another fault, or in its middle.</summary>
    void Live(int days, Action act, string[] tables)
    {
        for (var day = 0; day < days; day++)
        {
            var kind = chance.Next(6);
            var isStandstill = kind == 0;
            if (isStandstill)
                StandStill();
            else if (kind == 1)
                service.FillDisk();
            else if (kind == 2)
                service.FailCommit(tables[chance.Next(tables.Length)]);
            else if (kind == 3)
                LoseFile();
            else
                KillAfter(chance.Next(1, MostMessages));
            // A full disk has room for some lines more.
            for (var acts = 0; !service.IsDead && !(isStandstill && acts == ActsAfterStandstill); acts++)
                act();
            ComeBack(Clocks());
        }
    }

    /// <summary>The service dies some seconds behind its copy, and one of its files is gone or damaged when the next one comes.</summary>
    void LoseFile()
    {
        service.Context.Database.EmptyJournal();
        service.Context.Database.File.Copy(service.Context.Now);
        // Nobody misses these few.
        for (var coin = 0; coin < CoinsOfLastSeconds; coin++)
            service.Context.Wallet.Give(HousePlayers.Strongest, Asset.Coins, 1, "test");
        service.Kill();
        var files = Directory.GetFiles(service.FolderOfLife).Order(StringComparer.Ordinal).ToArray();
        var ruin = chance.GetItems(Enum.GetValues<Ruin>(), 1)[0];
        ruin.Of(service.FolderOfLife, Path.GetFileName(chance.GetItems(files, 1)[0]));
    }

    void CheckKinds(params string[] kinds)
    {
        var done = deeds.Where(deed => deed.Result == 0).GroupBy(deed => deed.Kind).ToDictionary(kind => kind.Key, kind => kind.Count());
        TestContext.Current.TestOutputHelper!.WriteLine($"{string.Join(", ", done)}; {unanswered} asked twice");
        Assert.Equal(kinds, done.Keys.Order(StringComparer.Ordinal));
    }

    void KillAfter(int messages) => service.Context.Gateway.Faults.Loses = (_, _) =>
    {
        if (!service.IsDead && --messages == 0)
            service.Kill();
        return service.IsDead;
    };

    /// <summary>Like a client, nobody asks for anything before he is signed in again: one who seeks a game alone gets it from the house.</summary>
    void StandStill()
    {
        service.StandStill(CallInVain);
        foreach (var player in Both)
            player.Hear<QGW.LoginResponse>(QGW.ClientMessageID.MID_LOGIN_REQUEST);
    }

    /// <summary>The players give up one connection after another, and ask to be signed in on each.</summary>
    void CallInVain()
    {
        foreach (var player in Both)
            for (var attempt = 0; attempt < 3; attempt++)
            {
                player.CutLine();
                player.Dial();
            }
    }

    /// <summary>The last game is over. Another may begin while the service dies.</summary>
    void Begin()
    {
        try
        {
            (black, white) = PracticeService.BeginGame(GameFields.Friendly, black, white);
            TakeGame();
        }
        catch (PracticeService.DeadServiceException)
        {
            // Seen when the next service is there.
        }
    }

    /// <summary>Takes note of a game that has begun.</summary>
    void TakeGame()
    {
        if (service.Server.Games.Find(black.Uid) is not { IsRunning: true } room || room.Id == game)
            return;
        game = room.Id;
        moves.Clear();
        if (room.Match.Rule.black_uid != black.Uid)
            (black, white) = (white, black);
    }

    void Act()
    {
        if (!service.Server.Games.IsPlaying(black.Uid))
            Begin();
        if (service.IsDead)
            return;
        var player = Both[chance.Next(2)];
        serial++;
        switch (chance.Next(9))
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
            case 3:
                Vote(player);
                break;
            // A game without a stone does not count.
            case 4 when moves.Count > 0 && (moves.Count > MovesOfALongGame || chance.Next(3) == 0):
                Resign(player);
                break;
            default:
                Move();
                break;
        }
    }

    void Chat(PracticePlayer player)
    {
        var (number, text) = (serial, $"第{serial}句");
        var request = new SendChatRequest { target_uid = Both.Single(other => other != player).Uid, content = text };
        // Each partner has a copy.
        Do("chat", 2, $"SELECT count(*) FROM private_messages WHERE content = {text}", () =>
            Ask<SendChatRequest, SendChatResponse>(player, MTID_SEND_PRIVATECHAT, request, number)?.err_code);
    }

    void Buy(PracticePlayer player)
    {
        var (number, paid, bought) = (serial, -Price * serial, Points * serial);
        var request = new M_BuyQivGoodsRequest { item_id = Goods, item_count = number, diamond_count = -paid };
        Do("purchase", 2, $"""
            SELECT count(*) FROM ledger WHERE uid = {player.Uid}
                AND (asset = {Asset.Diamonds.Name} AND amount = {paid} OR asset = {Asset.AiPoints.Name} AND amount = {bought})
            """, () => Ask<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(player, MTID_M_BUY_QIV_GOODS, request, number)?.result);
    }

    void Stake(PracticePlayer player, bool isInArena = false)
    {
        if (LookAt(rooms => isInArena ? rooms.Arena.Supportable : StakesOnHouseGamesTests.NewestIn(rooms)) is not { } on)
            return;
        var arena = service.Context.Broadcasts.Arena;
        var (number, coins) = (serial, StakesOnHouseGamesTests.Stake + serial);
        var request = StakesOnHouseGamesTests.Request(
            on, isInArena ? arena.GameNumber : 1, new() { bet_uid = on.Match.Rule.black_uid, money = coins }, isInArena ? arena.Key : null);
        Do("stake", 1, $"""
            SELECT (SELECT count(*) FROM open_stakes WHERE uid = {player.Uid} AND amount - fee = {coins})
                + (SELECT count(*) FROM past_stakes WHERE uid = {player.Uid} AND worth = {coins})
            """, () =>
        {
            var heard = Ask<BetGameMsg, BetGameMsg>(player, MIT_BET_GAME_MSG, request, number);
            while (heard is { msg_id: not (int)BetGameClientMsgID.MIT_BET_REQUEST })
                heard = Hear<BetGameMsg>(player, MIT_BET_GAME_MSG);
            return heard is null ? null : NetMessage.DecodeProto<BetResponse>(heard.data)!.result;
        });
    }

    void Vote(PracticePlayer player)
    {
        const int doVote = (int)VoteSvrClientMsgID.MIT_DO_VOTE;
        var round = LookAt(rooms =>
        {
            rooms.Vote.CatchUp();
            return rooms.Vote.Round;
        });
        if (round is null)
            return;
        var (number, tickets) = (serial, ++votes);
        var vote = new DoVoteRequest { choice = 1, ticket = tickets };
        var request = new VoteSvrMgrClientMsg { vote_round_key = round.Key, msg_id = doVote, data = NetMessage.EncodeProto(vote) };
        Do("vote", 1, $"SELECT count(*) FROM ledger WHERE uid = {player.Uid} AND reason = '猜下一手投票' AND amount = {-tickets * VoteTerms.CoinsATicket}", () =>
        {
            var heard = Ask<VoteSvrMgrClientMsg, VoteSvrMgrClientMsg>(player, MIT_VOTE_SVR_MGR_CLIENT_MSG, request, number);
            while (heard is { msg_id: not doVote })
                heard = Hear<VoteSvrMgrClientMsg>(player, MIT_VOTE_SVR_MGR_CLIENT_MSG);
            return heard is null ? null : NetMessage.DecodeProto<DoVoteResponse>(heard.data)!.result;
        });
    }

    void Do(string kind, int traces, FormattableString find, Func<int?> ask) => deeds.Add(new(kind, traces, find, ask) { Result = ask() });

    /// <summary>Null when the service has died of it.</summary>
    T? LookAt<T>(Func<Mochuan.Practice.Live.Broadcasts, T?> look) where T : class
    {
        using var scope = service.Server.World.Enter();
        T? seen = null;
        World.Guard(() => seen = look(service.Context.Broadcasts));
        return service.IsDead ? null : seen;
    }

    void Resign(PracticePlayer player)
    {
        var over = game;
        Do("game", 1, $"SELECT count(*) FROM games WHERE id = {over}", () => over != game || !service.Server.Games.IsPlaying(player.Uid) ? 0
            : Ask<GiveUpRequest, GiveUpResponse>(player, GoGameMessageID.GC_GIVE_UP_REQUEST, new())?.result);
    }

    /// <summary>The stones lie apart, so that none is taken.</summary>
    void Move()
    {
        var (mover, x, y) = (Both[moves.Count % 2], moves.Count % 9 * 2, moves.Count / 9 * 2);
        var request = new SetPieceRequest { x = x, y = y, check_syn = new() { syn_seq_id = moves.Count } };
        var reply = Ask<SetPieceRequest, SetPieceResponse>(mover, GoGameMessageID.GC_SET_PIECE_REQUEST, request);
        if (reply is null)
            openMove = (x, y);
        else
            moves.Add((x, y));
        Assert.Equal(0, reply?.result ?? 0);
    }

    void ComeBack(double[] before)
    {
        if (service.IsDead)
        {
            // An invitation waits for some minutes only.
            service.PassDays(meeting is null ? DaysAway : 0);
            service.Restart();
            foreach (var player in Both.Concat(others))
            {
                player.CutLine();
                player.Connect();
            }
            TakeGame();
            if (meeting is not null)
                Meet();
            // The next vote begins.
            service.PassDays(DaysAway);
        }
        // Whoever has had no answer asks again.
        foreach (var deed in deeds.Where(deed => deed.Result is null))
        {
            unanswered++;
            deed.Result = deed.Ask();
        }
        CheckDeeds();
        Assert.Equal(0, Count($"""
            SELECT count(*) FROM balances WHERE balance != (SELECT sum(amount) FROM ledger WHERE ledger.uid = balances.uid AND ledger.asset = balances.asset)
            """));
        if (game != 0 && Count($"SELECT count(*) FROM games WHERE id = {game}") == 0)
            CheckGame(before);
        openMove = null;
    }

    void CheckDeeds()
    {
        foreach (var deed in deeds.Skip(checkedDeeds))
        {
            var found = Count(deed.Find);
            Assert.True(found == (deed.Result == 0 ? deed.Traces : 0), $"{deed}: {found}");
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
    TReply? Ask<T, TReply>(PracticePlayer from, Enum id, T request, long? number = null, Enum? replyId = null)
        where T : class, IExtensible where TReply : class, IExtensible
    {
        from.Say(id, request, number);
        return Hear<TReply>(from, replyId ?? id);
    }

    T? Hear<T>(PracticePlayer player, Enum id) where T : class, IExtensible
    {
        service.Until(() => service.IsDead || player.HasHeard(id));
        return player.HasHeard(id) ? player.Hear<T>(id) : null;
    }

    /// <param name="Traces">How many rows it leaves, which the query counts.</param>
    /// <param name="Ask">Sends the very same request each time.</param>
    sealed record Deed(string Kind, int Traces, FormattableString Find, Func<int?> Ask)
    {
        /// <summary>0 for what is done, as the service has answered; null when it has not.</summary>
        public int? Result { get; set; }
    }
}
