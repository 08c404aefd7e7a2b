using proto.game;

namespace Mochuan.Client.Features.Play;

public static partial class GameSvrCommand
{
    /// <summary>Lays the user's mine, in games with mines.</summary>
    public static void LayMineRequest(int x, int y) =>
        SendMsgToGameSvr(GoGameMessageID.GC_LAY_MINE_REQUEST, new LayMineRequest { x = x, y = y }, GameConfigMgr.Inst.GameSvrHeartBeatOutOfTime);
}
