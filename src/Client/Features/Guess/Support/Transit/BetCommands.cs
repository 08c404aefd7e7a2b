using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Client.Features.Guess;

/// <summary>Asks the transit server about stakes in the watched room.</summary>
public static class BetCommands
{
    static LegacyTCPService Transit => LegacyTCPService.Inst;

    static int RoomNo => LiveInfo.Inst.PCRoomID;

    public static Question<BetResponse> MakeBet(Component owner, long bet_uid, int stage, StakeDraft stake) =>
        Transit.Ask<MobileBetRequest, BetResponse>(owner, MTID_CS_MOBILE_BET, MTID_SC_MOBILE_BET, new()
        {
            uid = Uid,
            bettor_name = UserInfoData.Inst.Self.userName,
            client_type = User.clientType,
            room_no = RoomNo,
            game_no = LiveInfo.Game.game_no,
            bet_uid = bet_uid,
            amount = (int)stake.Worth,
            stage = stage,
            ciphertext = CorvinCommon.Inst.PCLoginCiphertext,
            item_id = stake.Item?.Id,
            item_count = stake.Item is null ? null : stake.ItemCount,
        });

    /// <summary>The fees come as a push.</summary>
    public static void GetServerMoney() => Transit.Request(MIID_CS_MOBILE_BET_FEE_CONFIG, new GetBetFeeConfigRequest { uid = Uid });

    public static Question<BetSummary2Response> requestBetSummary2(Component owner, int stage) =>
        Transit.Ask<GetBetInfoRequest, BetSummary2Response>(owner, MTID_CS_BET_SUMMARY2, MTID_SC_BET_SUMMARY2,
            new() { uid = Uid, room_no = RoomNo, stage = stage, ciphertext = CorvinCommon.Inst.PCLoginCiphertext });

    public static Question<RoomBetStageDetailResponse> requestBetStageDetail(Component owner, int stage) =>
        Transit.Ask<GetBetStageDetailInfoRequest, RoomBetStageDetailResponse>(owner, MTID_CS_BET_STAGEDETAIL, MTID_SC_BET_STAGEDETAIL,
            new() { uid = Uid, room_no = RoomNo, stage = stage, start_pos = 0, request_count = LiveSupportCommand.SupportersAsked });

    public static Question<BetRatioResponse> requestBetRatio(Component owner, int stage) =>
        Transit.Ask<GetBetInfoRequest, BetRatioResponse>(owner, MTID_CS_BET_RATIO, MTID_SC_BET_RATIO, new() { uid = Uid, room_no = RoomNo, stage = stage });

    public static Question<MyRoomBetInfoResponse> requestMyRoomBetInfo(Component owner) =>
        Transit.Ask<MyRoomBetInfoRequest, MyRoomBetInfoResponse>(owner, MTID_CS_MY_ROOM_BET_INFO, MTID_SC_MY_ROOM_BET_INFO, new() { uid = Uid });
}
