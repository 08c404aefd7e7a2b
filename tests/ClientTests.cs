using Mochuan.Client.Ui.Dialogs;
using Mochuan.Practice;
using Mochuan.Practice.Accounts;
using Mochuan.Tests.Practice;

namespace Mochuan.Tests;

/// <summary>Base of the tests that use whole clients: the practice service runs beside them, on the same clock.</summary>
public abstract class ClientTests : IDisposable
{
    readonly PracticeService service = new();
    readonly List<TestClient> clients = [];

    protected string Folder => service.Folder;

    private protected PracticeService Service => service;

    private protected PracticeServer Server => service.Server;

    private protected TestClock Clock => service.Clock;

    public void Dispose()
    {
        clients.ForEach(client => client.Dispose());
        service.Dispose();
        Faults.Check();
        GC.SuppressFinalize(this);
    }

    private protected TestClient Open(string profile)
    {
        var client = new TestClient(Path.Combine(Folder, profile), Folder, Clock);
        client.LogsIn += name => Register(name);
        clients.Add(client);
        // The hint at the support bar comes by the clock, and would swallow whichever click is next.
        client.World.Preferences.SetText(LiveQianyiTIps.Preference, "opened");
        return client;
    }

    private protected void Close(TestClient client)
    {
        clients.Remove(client);
        client.Dispose();
    }

    /// <summary>An account of this name with the usual password.</summary>
    private protected Account Register(string name) => service.Register(name, UtilityTools.MD5_32(TestClient.Password));

    /// <summary>A client on its home page, signed in by name; a new name makes a new account.</summary>
    private protected TestClient SignIn(string name)
    {
        var client = Open(name);
        client.LogIn(name);
        client.Until(() => client.Screen == SceneType.MainScene && UserInfoData.Inst.Self.CoinsShown.Length > 0);
        return client;
    }

    /// <summary>A client on its home page, signed in as a guest.</summary>
    private protected TestClient OpenAsGuest(string profile)
    {
        var client = Open(profile);
        client.Click("CheckButton");
        client.Click("Guest");
        client.Until(() => client.Screen == SceneType.MainScene);
        return client;
    }

    /// <summary>Begins a game with black against the AI, from the screen of all kinds of games.</summary>
    /// <param name="board">9, 13 or 19 lines, counted from 0.</param>
    private protected static void PlayAgainstTheAi(TestClient client, int board)
    {
        client.Choose("GameModeSelectList", 3);
        client.Choose("boardSize", board);
        client.Choose("chessColor", 1);
        // Its strength comes from the service, and nothing begins before.
        client.Until(() => !string.IsNullOrEmpty(client.Find<TextBlock>("n20").Text));
        client.Click("start");
    }
}
