using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Mochuan.Messages;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Practice;
using ProtoBuf;

namespace Mochuan.Tests.Endurance;

/// <summary>Makes the practice service silent, slow or refusing, on every link and on the web.</summary>
sealed partial class ReluctantService(PracticeService service)
{
    /// <summary>A code that no enumeration has.</summary>
    const int Unknown = -1;

    /// <summary>The user has taken his request back himself.</summary>
    const int TakenBack = (int)pos_judge_svr.POS_ERR_CODE.NEC_ORLEN_REPLAY_HAS_CANCEL;

    static readonly Dictionary<Type, int[]> Codes = [];

    readonly List<TimeSpan> heldOnWeb = [];
    readonly SortedSet<int> refusals = [];
    readonly Dictionary<object, int> turns = [];

    /// <summary>The codes of the refusals so far, since the service has begun to refuse.</summary>
    public IReadOnlyCollection<int> Refusals => refusals;

    /// <summary>How many codes there are for what it has refused.</summary>
    public int Choice { get; private set; }

    /// <summary>Web requests whose answers are ready, but must not leave yet.</summary>
    public int HeldOnWeb => heldOnWeb.Count(end => end > service.Clock.Now);

    /// <summary>Takes up each request so many seconds later; at once for 0.</summary>
    public void Hold(double seconds) => Become(seconds, _ => null, _ => null);

    /// <summary>Refuses all requests.</summary>
    /// <param name="turn">0 for a code that nobody knows, more for the others.</param>
    public void Refuse(int turn)
    {
        refusals.Clear();
        Choice = 0;
        Become(0, type => Refusal(type, turn), _ => $$"""{"result":{{Next("web", [Unknown, LoginErrors.InvalidToken], turn)}},"result_desc":""}""");
    }

    void Become(double hold, Func<Type, IExtensible?> refuse, Func<string, string?> refuseOnWeb)
    {
        foreach (var link in new Link[] { service.Context.Gateway, service.Context.TransitLink, service.Context.ChatLink })
            (link.Faults.Holds, link.Faults.Refuses) = ((server, id) => IsHeartbeat(server, id) ? 0 : hold, refuse);
        service.Context.Web.Faults.Refuses = refuseOnWeb;
        service.Context.Web.Faults.Delay = () =>
        {
            heldOnWeb.Add(service.Clock.Now + TimeSpan.FromSeconds(hold));
            return hold;
        };
    }

    /// <summary>Without them a player counts as gone.</summary>
    static bool IsHeartbeat(int server, int id) => server == ServerType.GAME_SVR && id == (int)proto.game.GoGameMessageID.GC_HEART_BEAT_REQUEST;

    /// <summary>Null for a reply that cannot refuse.</summary>
    IExtensible? Refusal(Type type, int turn)
    {
        if (Activator.CreateInstance(type) is not IReply reply || Array.Find(type.GetProperties(), field => IsCode(field, reply)) is not { } code)
            return null;
        Write(reply, code, Next(type, CodesOf(type), turn));
        return (IExtensible)reply;
    }

    /// <summary>At first the code that nobody knows, then one after the other of those that the reply may have.</summary>
    int Next(object kind, int[] codes, int turn)
    {
        Choice = Math.Max(Choice, codes.Length);
        var given = turns[kind] = turn == 0 ? turns.GetValueOrDefault(kind) : turns.GetValueOrDefault(kind) + 1;
        var code = turn == 0 || codes.Length == 1 ? Unknown : codes[1 + given % (codes.Length - 1)];
        refusals.Add(code);
        return code;
    }

    /// <summary>Whether this is the field in which the client looks for the code.</summary>
    static bool IsCode(PropertyInfo field, IReply reply)
    {
        const int trial = 77;
        var type = Nullable.GetUnderlyingType(field.PropertyType) ?? field.PropertyType;
        if (!field.CanWrite || !(type.IsEnum || type == typeof(int)))
            return false;
        Write(reply, field, trial);
        var isCode = reply.Code == trial;
        field.SetValue(reply, null);
        return isCode;
    }

    static void Write(IReply reply, PropertyInfo field, int value) =>
        field.SetValue(reply, Nullable.GetUnderlyingType(field.PropertyType) is { IsEnum: true } type ? Enum.ToObject(type, value) : value);

    /// <summary>Those of the enumerations that stand beside the reply.</summary>
    static int[] CodesOf(Type reply) => Codes.TryGetValue(reply, out var known) ? known : Codes[reply] =
    [
        Unknown,
        .. reply.Assembly.GetTypes()
            .Where(type => type.IsEnum && type.Namespace == reply.Namespace && ErrorNames().IsMatch(type.Name))
            .SelectMany(type => Enum.GetValues(type).Cast<object>().Select(value => Convert.ToInt32(value, CultureInfo.InvariantCulture)))
            .Where(code => code is not (0 or Unknown or TakenBack)).Distinct(),
    ];

    [GeneratedRegex("err|code", RegexOptions.IgnoreCase)]
    private static partial Regex ErrorNames();
}
