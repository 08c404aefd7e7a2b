namespace Mochuan.Client.Features.Lad;

/// <summary>Runs the capture server when settings.json has "captureServer": true, with the folder named by "captureRoot".</summary>
public sealed class MatrixBoardCaptureServerService : Component
{
    const int Port = 34050;

    readonly List<string> sgfList = [];

    /// <summary>The texts that were posted, in the order of their arrival.</summary>
    public IReadOnlyList<string> Received => sgfList;

    public static void StartIfEnabled()
    {
        if (ServiceSettings.Inst.HasCaptureServer)
            World.Current.Root.Object.Add(new MatrixBoardCaptureServerService());
    }

    /// <summary>How many texts there are now.</summary>
    public int AddSgfToList(string sgf)
    {
        sgfList.Add(sgf);
        Log.Info($"AddSgfToList str: {sgf}");
        return sgfList.Count;
    }

    protected override void OnCreated() => Object.Add(new MartixBoardCaputureServer(Port, ServiceSettings.Inst.CaptureRoot, this));
}
