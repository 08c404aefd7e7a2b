using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>Coins, the raising of stakes before a game, and the players' fly-cutters.</summary>
public sealed partial class GameSvrService
{
    static bool ProcessNotice(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GS_MONEY_CHANGE_NOTIFY:
                if (Read<MoneyChangeNotify>(bytes) is { total_money: { } coins } change && change.uid == UserInfoData.Inst.Self.uid)
                    UserInfoData.Inst.Self.qivMoney = coins;
                return true;
            case GoGameMessageID.GC_AI_GO_ON:
                if (Read<AiGoOnResponse>(bytes) is { result: not 0 } refusal)
                    Log.Error($"GC_AI_GO_ON error, errorcode:{refusal.result}");
                return true;

            case GoGameMessageID.GC_CAPITAL_MULTI_START_NOTIFY:
                if (Read<CapitalMultiStartNotify>(bytes, stakes => stakes.room_key) is { } stakes)
                    GameService.Inst.UpdateCapitalMulti(stakes.multi_info, stakes.capital_multi_left_time_s ?? 0);
                return true;
            case GoGameMessageID.GC_CAPITAL_MULTI_END_NOTIFY:
                if (Read<CapitalMultiEndNotify>(bytes, settled => settled.room_key) is { } settled)
                {
                    Data.SetGameState((Model.RoomGameStatus)(settled.play_state ?? 0));
                    Screen?.GameStart();
                }
                return true;

            case GoGameMessageID.GC_FLY_CUTTER_LEFT_NUM_NOTIFY:
                if (Read<FlyCutterLeftNumNotify>(bytes, left => left.room_key) is { } left)
                    PlayerMgr.Inst.Of(left.uid)?.fly_cutter_left_num = left.left_num;
                return true;
            case GoGameMessageID.GC_FLY_CUTTER_STATUS_CHANGE_NOTIFY:
                if (Read<FlyCutterStatusChangeNotify>(bytes, status => status.room_key) is { } status)
                    PlayerMgr.Inst.Of(status.uid)?.fly_cutter_status = status.fly_cutter_status;
                return true;
            default:
                return false;
        }
    }
}
