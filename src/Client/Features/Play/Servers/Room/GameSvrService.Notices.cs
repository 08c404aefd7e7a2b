using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>Coins, and what else a room tells in passing.</summary>
public sealed partial class GameSvrService
{
    bool ProcessNotice(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GS_MONEY_CHANGE_NOTIFY:
                if (Read<MoneyChangeNotify>(bytes) is not { } change)
                    return true;
                if (change.total_money is { } coins && change.uid == UserInfoData.Inst.Self.uid)
                    UserInfoData.Inst.SetBalances(coins);
                FlyCutter.ShowFlyView.OnMoneyChange(this, change);
                return true;
            case GoGameMessageID.GC_AI_GO_ON when Read<AiGoOnResponse>(bytes) is { result: not 0 } refusal:
                Log.Error($"GC_AI_GO_ON error, errorcode:{refusal.result}");
                return true;
            default:
                return ProcessMultiple(id, bytes) || ProcessKnife(id, bytes);
        }
    }
}
