using Mochuan.Client.App;
using Mochuan.Client.Util;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Tests;

/// <summary>Base of the tests that use whole clients: the practice service runs beside them, in a folder of their own.</summary>
public abstract class ClientTests : IAsyncLifetime
{
    readonly List<TestClient> clients = [];

    protected string Folder { get; } = TestFolders.New();

    private protected PracticeServer Server { get; private set; } = null!;

    public async ValueTask InitializeAsync()
    {
        Server = new PracticeServer(new Folders(Path.Combine(Folder, "service"), Folder, PackagedFiles.Open));
        await Server.Open();
        Server.RunInBackground();
    }

    public async ValueTask DisposeAsync()
    {
        clients.ForEach(client => client.Dispose());
        await Server.DisposeAsync();
    }

    private protected TestClient Open(string profile)
    {
        var client = new TestClient(Path.Combine(Folder, profile), Folder);
        clients.Add(client);
        return client;
    }

    /// <summary>A client on its home page.</summary>
    private protected TestClient OpenAsGuest(string profile)
    {
        var client = Open(profile);
        client.Click("CheckButton");
        client.Click("Guest");
        client.Until(() => client.Screen == SceneType.MainScene);
        return client;
    }
}
