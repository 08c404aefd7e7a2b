namespace Mochuan.Client.Features.Live;

/// <summary>Asks for the quick report's figures behind a wait window, and opens the report with them.</summary>
public sealed class QuickReportEntry : Component
{
    const int Seconds = 3;

    WaitView? wait;

    public async void Open()
    {
        if (wait)
            return;
        var own = wait = WaitView.Show(new WaitData(Seconds, StrUtil.GetStr("战报生成中"), StrUtil.GetStr("战报生成超时，请稍后重试")));
        var answer = await BroadcastCommand.Inst.GetShareRoomInfoRequest(this).Quietly();
        // The wait has run out, or the user has given it up.
        if (!own)
            return;
        own.Close();
        if (answer.Reply is { } reply)
            ChessQuickReportView.ShowChessQuickReport(reply);
        else
            Tips.Show(StrUtil.GetStr("战报生成失败，请稍后重试"));
    }

    protected override void OnDestroyed() => wait?.Close();
}
