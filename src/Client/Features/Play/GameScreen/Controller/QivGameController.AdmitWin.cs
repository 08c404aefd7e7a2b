using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>A player who is far ahead may claim the win and ask the opponent to concede it.</summary>
public sealed partial class QivGameController
{
    bool _admitWinRequesting;
    int admitWinSeconds = GameTimes.Question;

    /// <summary>Gives up waiting for the opponent's answer; null while no answer is awaited.</summary>
    DelayedCall? admitWinTimeout;

    public bool CanShowAdmitWinConfirm => !_admitWinRequesting && admitWinTimeout is null;

    public void AdmitWinBtnClick()
    {
        if (!CanShowAdmitWinConfirm)
            return;
        _admitWinRequesting = true;
        GameSvrCommand.AdmitWinRequest(NextRound);
    }

    public void OnAdmitWinBtnClickRsp(AdmitWinResponse reply)
    {
        ClearAdmitWinWaiting();
        if (reply is not { result: 0, reason: 0 })
        {
            Tips.Show(reply is { result: 0, reason_desc.Length: > 0 } ? reply.reason_desc : StrUtil.GetStr("认赢请求失败: {0}", reply.result ?? -1));
            return;
        }
        admitWinSeconds = reply.timeout ?? admitWinSeconds;
        AwaitAnswer("您已“认赢”\n等待对方确认中", admitWinSeconds);
        admitWinTimeout = Delay(admitWinSeconds, () =>
        {
            ClearAdmitWinWaiting();
            Data.timerIsActive = Data.CanPutStone;
        });
    }

    public void ClearAdmitWinWaiting()
    {
        admitWinTimeout?.Stop();
        (admitWinTimeout, _admitWinRequesting) = (null, false);
    }
}
