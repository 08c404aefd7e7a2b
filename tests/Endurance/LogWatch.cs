using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using LegacyQivwq;

namespace Mochuan.Tests.Endurance;

/// <summary>Looks for secrets in what client and service log. In a test they share one log.</summary>
sealed partial class LogWatch
{
    readonly ConcurrentQueue<string> lines = [];
    readonly HashSet<string> secrets = [];

    public int Lines => lines.Count;

    public IEnumerable<string> LinesWithSecrets => lines.Distinct().Where(line =>
        SignedAddress().IsMatch(line) || secrets.Any(secret => line.Contains(secret, StringComparison.OrdinalIgnoreCase)));

    /// <summary>After each start of a client.</summary>
    /// <remarks>Lines are taken before the client's file has cut addresses short: the service's log does not do that.</remarks>
    public void Listen(TestClient client)
    {
        ConsoleLog.Written += (_, line) => lines.Enqueue(line);
        using var soFar = new StreamReader(client.In(() => Log.GetLastestFilesContent(1))!);
        while (soFar.ReadLine() is { } line)
            lines.Enqueue(line);
    }

    /// <summary>As it is typed, sent and saved.</summary>
    public void AddPassword(TestClient client, string password) =>
        secrets.UnionWith([password, UtilityTools.MD5_32(password), client.In(() => UtilityTools.MD5Encrypt(password))]);

    /// <summary>Every login brings a new one.</summary>
    public void AddToken(TestClient client)
    {
        if (client.In(() => CorvinCommon.Inst) is { QGWTokenIsNull: false } login)
            secrets.UnionWith([login.Sign, Uri.EscapeDataString(login.Sign), Convert.ToHexString(login.PCLoginCiphertext)]);
    }

    [GeneratedRegex(@"[?&]\w*(token|sign|session|key|password)\w*=[^&\s]", RegexOptions.IgnoreCase)]
    private static partial Regex SignedAddress();
}
