using Avalonia.Headless.XUnit;
using Microsoft.Data.Sqlite;
using Mochuan.Client.App;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Features.Tasks;
using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;
using Mochuan.Practice.Money;
using Mochuan.Practice.Storage;
using Mochuan.Practice.Tasks;
using Mochuan.Runtime;
using ProtoBuf;

namespace Mochuan.Tests.Net;

/// <summary>What pays, grants or uses up something is carried out once and answered truly, though its first answer never arrives.</summary>
public sealed class LostAnswerTests : ClientTests
{
    /// <summary>The coins that the shop gives for free.</summary>
    const int Gift = 500;

    TestClient client = null!;
    long uid;

    Component Owner => client.World.Root;

    [AvaloniaFact]
    public void A_request_whose_answer_is_lost_is_carried_out_once_and_answered_with_what_it_did()
    {
        // A uid that is no usual balance, too, can be found among all that is stored.
        Service.LogInByName("远山");
        client = SignIn("青山");
        uid = client.Uid;
        foreach (var asset in new[] { Asset.Coins, Asset.Diamonds, Asset.AiPoints, Medal.CatsEye.Asset })
            Server.Context.Wallet.Give(uid, asset, 1_000_000, "注册奖励");
        Server.Context.Deeds.Add(uid, Deed.Game);
        // What the home page asks for by itself is done.
        client.Until(() => Belongings() is var stored && stored.Contains("home.visits") && stored.Contains("deeds.Visit"));
        List<string> wrong = [];

        // The shop
        Lose(Server.Gateway, () => ShopCommand.M_ClaimQivGoodsRequest(Owner, Free(), 1));

        // Tasks
        Lose(Server.Gateway, () => TaskService.GetAllSeasonAwardRequest(Owner));

        // The older link
        Lose(Server.Context.TransitLink, () => RedPacketCommand.Send(Owner, 0, 1000, 2, "恭喜"));

        Assert.Empty(wrong);

        void Lose<T>(Link link, Func<Awaited<T?>> ask) where T : class, IExtensible
        {
            var (before, after, earlier) = (Belongings(), "", Latest().Number);
            link.Faults.Loses = (_, _) =>
            {
                // The answer leaves first after it is stored.
                if (after.Length > 0 || Latest().Number == earlier)
                    return false;
                after = Belongings();
                return true;
            };
            var answer = client.In(ask);
            client.Until(() =>
            {
                if (after.Length > 0)
                    Clock.Jump(0.2);
                return answer.IsCompleted;
            });
            link.Faults.Loses = (_, _) => false;
            var problem = answer.GetResult() is not { } reply ? "no answer"
                : !NetMessage.EncodeProto(reply).SequenceEqual(Latest().Answer) ? "another answer"
                : after == before ? "nothing done"
                : Belongings() != after ? "done twice"
                : null;
            if (problem is not null)
                wrong.Add($"{typeof(T).Name}: {problem}");
        }
    }

    [AvaloniaFact]
    public void An_answer_that_the_end_of_the_service_has_swallowed_comes_from_the_next_one()
    {
        client = SignIn("青山");
        uid = client.Uid;
        foreach (var link in new Link[] { Server.Gateway, Server.Context.TransitLink })
            link.Faults.Loses = (_, _) => Latest().Number != 0;
        var answers = client.In(() => (ShopCommand.M_ClaimQivGoodsRequest(Owner, Free(), 1), RedPacketCommand.Send(Owner, 0, 1000, 2, "恭喜")));
        client.Until(() => Coins() == 10_000 + Gift - 1000);
        Service.Restart();
        client.Until(() =>
        {
            Clock.Jump(0.1);
            return answers is ({ IsCompleted: true }, { IsCompleted: true });
        });
        Assert.Equal((0, 0), (answers.Item1.GetResult()?.result, answers.Item2.GetResult()?.errcode));
        Assert.Equal(10_000 + Gift - 1000, Coins());

        long Coins() => Server.Context.Wallet.Balance(uid, Asset.Coins);
    }

    (long Number, byte[] Answer) Latest() => Server.Context.Database
        .Query($"SELECT * FROM answers WHERE uid = {uid} ORDER BY number DESC LIMIT 1", row => (row.Long("number"), row.Bytes("answer"))).FirstOrDefault();

    int Free() => Server.Context.Shop.Catalogue.All.First(goods => goods.Pay == proto.shop.EnumPayType.PAY_TYPE_FREE).Id;

    /// <summary>All stored rows in which the user stands, but for the answers and for the time spent online.</summary>
    string Belongings()
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(Server.World.Folders.Private, Database.FileName)};Mode=ReadOnly;Pooling=False");
        connection.Open();
        var tables = Rows("SELECT name FROM sqlite_master WHERE type = 'table' AND name != 'answers'").Select(row => row[0]).ToList();
        var rows = tables.SelectMany(table => Rows($"SELECT * FROM {table}").Where(row => row.Contains(uid)).Select(row => $"{table}: {string.Join(' ', row)}"));
        return string.Join('\n', rows.Where(row => !row.Contains("online")));

        List<object[]> Rows(string sql)
        {
            using var command = new SqliteCommand(sql, connection);
            using var reader = command.ExecuteReader();
            List<object[]> read = [];
            while (reader.Read())
            {
                read.Add(new object[reader.FieldCount]);
                reader.GetValues(read[^1]);
            }
            return read;
        }
    }
}
