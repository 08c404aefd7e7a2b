using System.Diagnostics;

namespace Mochuan.Practice;

/// <summary>A client's hold on the practice service of this user, which keeps running while anybody has one.</summary>
public sealed class PracticeLink : IDisposable
{
    /// <summary>Starts the program as the practice service; the shared folder follows.</summary>
    public const string ServeArgument = "--serve";

    /// <summary>The port in an old address file may be somebody else's by now, who need not answer at all.</summary>
    static readonly TimeSpan answerTime = TimeSpan.FromSeconds(2);

    readonly HttpClient http;

    /// <summary>Kept, because its connection would be collected with it.</summary>
    readonly HttpResponseMessage stay;

    PracticeLink(HttpClient http, HttpResponseMessage stay) => (this.http, this.stay) = (http, stay);

    /// <summary>Finds the running service or starts one in the background; null when none answers in time.</summary>
    public static async Task<PracticeLink?> Open(string sharedFolder, TimeSpan patience)
    {
        var clock = Stopwatch.StartNew();
        var nextStart = TimeSpan.Zero;
        while (clock.Elapsed < patience)
        {
            if (PracticeAddress.Read(sharedFolder) is { } address && await Hold(address) is { } link)
                return link;
            if (clock.Elapsed >= nextStart)
            {
                StartService(sharedFolder);
                // A service that was just ending may have turned the new one away.
                nextStart = clock.Elapsed + TimeSpan.FromSeconds(2);
            }
            await Task.Delay(20);
        }
        return null;
    }

    /// <summary>The head of the answer comes at once, its end never: the open connection says that this client runs.</summary>
    static async Task<PracticeLink?> Hold(PracticeAddress address)
    {
        var http = new HttpClient(new SocketsHttpHandler { UseProxy = false, ResponseDrainTimeout = TimeSpan.Zero }) { Timeout = answerTime };
        try
        {
            var answer = await http.GetAsync(address.Web + PracticeAddress.StayPath, HttpCompletionOption.ResponseHeadersRead);
            if (answer.IsSuccessStatusCode)
                return new PracticeLink(http, answer);
            answer.Dispose();
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException)
        {
            // A service that has crashed leaves its address behind.
        }
        http.Dispose();
        return null;
    }

    static void StartService(string sharedFolder)
    {
        var program = Environment.ProcessPath!;
        // Whoever waits for this client's output must not have to wait for the service too.
        var start = new ProcessStartInfo(program) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(Environment.GetCommandLineArgs()[0]);
        start.ArgumentList.Add(ServeArgument);
        start.ArgumentList.Add(sharedFolder);
        Process.Start(start)?.Dispose();
    }

    public void Dispose()
    {
        stay.Dispose();
        http.Dispose();
    }
}
