namespace Mochuan.Client.Features.Ai;

/// <summary>The ways into the playing-style test, and the result that is being shown.</summary>
public sealed class ChessStyleController : SessionSingleton<ChessStyleController>
{
    public ChessStyleTestData? Shown { get; private set; }

    public static void ShowStart() => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleStartView());

    /// <summary>Shows the result of a user's last test.</summary>
    public async void RequestFetchQiFeng(long uid, string nickName)
    {
        if (await ChessStyleService.RequestFetchQiFeng(SceneMgr.Inst.CurrentScene ?? (Component)this, uid, nickName) is { Reply: { } reply })
            Show(new(reply.uid ?? uid, reply.client_trans ?? nickName, reply.data, reply.mould, reply.share_info ?? new()));
    }

    public void Show(ChessStyleTestData result)
    {
        Shown = result;
        AppUIManager.Inst.CreatSceneUI(SceneType.ChessTestStyleResultPage);
        Msgs.Inst.Fire(eEventType.CHESS_STYLE_TEST_UPDATE_DATA);
    }
}
