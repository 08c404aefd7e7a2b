using System.Collections;
using System.Net;
using System.Reflection;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using LegacyQivwq;
using Mochuan.Practice;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Endurance;
using Mochuan.Texts;

namespace Mochuan.Tests.Practice;

/// <summary>
/// Requests of every kind with senseless, cut off and repeated content, in any order. None may fail in the service, hold it up or
/// change what somebody else has. RANDOM_USE_SEED tries others, RANDOM_REQUEST_ROUNDS more.
/// </summary>
public sealed partial class RandomRequestTests : IDisposable
{
    /// <summary>How often each kind of request comes.</summary>
    static readonly int Rounds = int.TryParse(Environment.GetEnvironmentVariable("RANDOM_REQUEST_ROUNDS"), out var rounds) ? rounds : 1;

    readonly PracticeService service = new();
    readonly Nonsense nonsense = new(RandomUseTests.FirstSeed);
    readonly long victim;
    readonly (long Uid, byte[] Token) sender;
    readonly string before;

    public RandomRequestTests()
    {
        victim = service.LogInByName("甲").Uid;
        sender = service.LogInByName("乙");
        foreach (var asset in RandomUseTests.Purse)
            foreach (var uid in new[] { victim, sender.Uid })
                Context.Wallet.Give(uid, asset, 100_000, "注册奖励");
        SampleGames.Store(Context, victim);
        nonsense.Learn(victim);
        nonsense.Learn(sender.Uid);
        before = Belongings();
    }

    PracticeContext Context => service.Context;

    public void Dispose() => service.Dispose();

    [Fact]
    public void Senseless_messages_harm_nobody()
    {
        using TCPLink gateway = Connect(Context.Gateway), transit = Connect(Context.TransitLink), chat = Connect(Context.ChatLink);
        Send(
            gateway, ServerType.SVR_TYPE_QGW, (int)QGW.ClientMessageID.MID_LOGIN_REQUEST, NetMessage.EncodeProto(new QGW.LoginRequest { session = sender.Token }));
        SendByTransit((int)MsgTypeID.MTID_CS_LOGIN_BEFORE_BET, NetMessage.EncodeProto(new proto.MobileLoginBeforeBetRequest { ciphertext = sender.Token }));
        SendToChat((int)MsgTypeID.MTID_CS_LOGIN_MESSAGE_SERVER, NetMessage.EncodeProto(new proto.LoginMessageServerRequest { login_uid = sender.Uid, ciphertext = sender.Token }));

        List<(Type Message, Action<byte[]> Send)> requests =
        [
            .. Requests(Context.Gateway).Select(request => (request.Message, (Action<byte[]>)(body => Send(gateway, request.Server, request.Id, body)))),
            .. Requests(Context.TransitLink).Select(request => (request.Message, (Action<byte[]>)(body => SendByTransit(request.Id, body)))),
            .. Requests(Context.ChatLink).Select(request => (request.Message, (Action<byte[]>)(body => SendToChat(request.Id, body)))),
        ];
        Assert.InRange(requests.Count, 200, int.MaxValue);
        for (var round = 0; round < Rounds; round++)
            foreach (var (message, send) in requests.OrderBy(_ => nonsense.Chance.Next()))
            {
                var body = nonsense.Encoded(message);
                for (var times = nonsense.Chance.Next(10) == 0 ? 3 : 1; times > 0; times--)
                    send(body);
                AwaitEcho(message);
                Assert.Equal((message, before), (message, Belongings()));
            }

        void SendByTransit(int id, byte[] body) =>
            transit.SendNetMessage(new((int)MsgTypeID.MTID_CS_TRANSITSERVER_PACKET, NetMessage.EncodeProto(new proto.TransitProtocol { main_buffer = new() { msgid = id, protocol = body } })));

        void SendToChat(int id, byte[] body) => chat.SendNetMessage(new(id, body));

        // The heartbeat's answer tells that the requests before it have been served.
        void AwaitEcho(Type request)
        {
            Send(gateway, ServerType.SVR_TYPE_QGW, (int)QGW.ClientMessageID.MID_HEART_BEAT_REQUEST, []);
            var isServed = false;
            service.Until(() =>
            {
                while (gateway.Take(out var frame) && GatewayPacket.Split(frame, out var head, out var answer))
                {
                    isServed |= (head.server_type, head.message_id) == (ServerType.SVR_TYPE_QGW, (uint)QGW.ClientMessageID.MID_HEART_BEAT_REQUEST);
                    nonsense.Learn(answer);
                }
                return isServed;
            }, $"the answer behind {request}");
        }
    }

    [Fact]
    public void Senseless_web_requests_harm_nobody()
    {
        var names = Directory.EnumerateFiles(Path.Combine(SourceTexts.FindRepository(AppContext.BaseDirectory), "src", "Practice"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => FieldRead().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value).Distinct().Except(["token", "uid", "srcuid"]).ToList();
        var pages = Hidden<IDictionary>(Context.Web, "pages").Keys.Cast<string>().Order().ToList();
        for (var round = 0; round < Rounds; round++)
            foreach (var page in pages)
            {
                var fields = new JsonObject { ["token"] = Convert.ToBase64String(sender.Token), ["uid"] = sender.Uid };
                names.ForEach(name => fields[name] = Json(depth: 0));
                var address = service.Server.Address.Web + page.Replace("*", $"{nonsense.Number()}");
                using var answer = service.Wait(service.Http.PostAsync(address, Body(fields), TestContext.Current.CancellationToken));
                Assert.True((page, answer.StatusCode) is (_, HttpStatusCode.OK or HttpStatusCode.NotFound or HttpStatusCode.BadRequest), $"{page}: {answer.StatusCode}");
                Assert.Equal((page, before), (page, Belongings()));
            }
    }

    [Fact]
    public void Bytes_that_are_no_frames_harm_nobody()
    {
        foreach (var link in new Link[] { Context.Gateway, Context.TransitLink, Context.ChatLink })
        {
            using var idle = Connect(link);
            for (var connection = 0; connection < 50; connection++)
            {
                using var socket = Connect(link);
                // The second kind announces a frame of 8 MB that never comes.
                socket.SendBytes(connection % 2 == 0 ? nonsense.Bytes(50_000) : [0x7F, 0xFF, 0, 11, 0, 0x7F, 0xFF, 0xFF, .. nonsense.Bytes(100)]);
                socket.CloseAfterSending();
                service.Until(() => socket.IsClosed);
            }
            Assert.True(idle.IsConnected);
        }
        Assert.Equal(before, Belongings());
        Assert.Equal(sender.Uid, service.LogIn("乙").Uid);
    }

    static TCPLink Connect(Link link) => TCPLink.ConnectLink(PracticeAddress.Host, link.Port);

    static void Send(TCPLink gateway, int server, int id, byte[] body) =>
        gateway.SendNetMessage(GatewayPacket.Build(new() { server_type = (uint)server, message_id = (uint)id }, body)!);

    /// <summary>What the servers behind a link take. The type of a message shows only in the handler that was made for it.</summary>
    static IEnumerable<(int Server, int Id, Type Message)> Requests(Link link) =>
        from server in Hidden<Dictionary<int, MessageServer>>(link, "servers")
        from handler in Hidden<Dictionary<int, Action<Session, byte[]>>>(server.Value, "handlers")
        let types = handler.Value.Target!.GetType().GetGenericArguments()
        where types.Length > 0
        select (server.Key, handler.Key, types[0]);

    static T Hidden<T>(object owner, string field)
    {
        var type = owner.GetType();
        while (type.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic) is null)
            type = type.BaseType!;
        return (T)type.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner)!;
    }

    HttpContent Body(JsonObject fields)
    {
        var json = fields.ToJsonString();
        switch (nonsense.Chance.Next(10))
        {
            case 0:
                return new StringContent(json[..nonsense.Chance.Next(json.Length)]);
            case < 4:
                var form = new MultipartFormDataContent();
                foreach (var (name, value) in fields)
                    if (nonsense.Chance.Next(10) == 0)
                        form.Add(new ByteArrayContent(nonsense.Bytes(5_000)), name, "a.jpg");
                    else
                        form.Add(new StringContent($"{value}"), name);
                return form;
            default:
                return new StringContent(json);
        }
    }

    JsonNode? Json(int depth) => nonsense.Chance.Next(12) switch
    {
        0 => null,
        1 => true,
        2 => 1.5e300,
        3 when depth < 3 => new JsonArray(Json(depth + 1), Json(depth + 1)),
        4 when depth < 3 => new JsonObject { ["id"] = Json(depth + 1), ["size"] = Json(depth + 1) },
        < 8 => nonsense.Text(),
        _ => nonsense.Number(),
    };

    /// <summary>All that the bystander has, and what the sender could have got only for money.</summary>
    string Belongings()
    {
        var account = Context.Accounts[victim];
        var assets = RandomUseTests.Purse.Select(asset => Context.Wallet.Balance(victim, asset));
        var tiers = Enum.GetValues<MemberTier>().SelectMany(tier => new[] { Context.Memberships.End(victim, tier), Context.Memberships.End(sender.Uid, tier) });
        return $"{account.Nickname} {account.Grade} {string.Join(' ', [.. assets, .. tiers])} {string.Join(' ', Context.Wallet.Items(victim))}";
    }

    /// <summary>The place where a page reads a field of its request.</summary>
    [GeneratedRegex("(?:Text|Number|Object|File)\\(\"(\\w+)\"\\)")]
    private static partial Regex FieldRead();
}
