using pos_judge_svr;
using SceneType = Mochuan.Client.App.SceneType;

namespace Mochuan.Client.Features.Ai;

/// <summary>The ways into the playing-style test, and the result that is being shown.</summary>
public sealed class ChessStyleController : SessionSingleton<ChessStyleController>
{
    public ChessStyleTestData? Shown { get; private set; }

    public static void ShowStart() => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleStartView());

    /// <summary>Shows the result of a user's last test.</summary>
    public async void RequestFetchQiFeng(long uid, string nickName)
    {
        var reply = await ChessStyleService.RequestFetchQiFeng(SceneMgr.Inst.CurrentScene ?? (Component)this, uid, nickName);
        if (reply is { result: 0, data: { } data, mould: { } mould })
            Show(new(reply.uid ?? uid, reply.client_trans ?? nickName, data, mould, reply.share_info ?? new()));
        else
            TellFailure(reply?.result, reply?.result_desc);
    }

    public void OnQiFengRequest(QiFengResponse? reply)
    {
        var self = UserInfoData.Inst.Self;
        if (reply is { result: 0, data: { } data, mould: { } mould })
            Show(new(self.uid, self.nickName, data, mould, reply.share_info ?? new()));
        else
            TellFailure(reply?.result, reply?.result_desc);
    }

    public void Show(ChessStyleTestData result)
    {
        Shown = result;
        AppUIManager.Inst.CreatSceneUI(SceneType.ChessTestStyleResultPage);
        Msgs.Inst.Fire(eEventType.CHESS_STYLE_TEST_UPDATE_DATA);
    }

    static void TellFailure(int? result, string? description) => Tips.Show(
        result is null ? StrUtil.GetStr("请求超时")
        : string.IsNullOrEmpty(description) ? StrUtil.GetStr("错误码:{0}", result)
        : description);
}
