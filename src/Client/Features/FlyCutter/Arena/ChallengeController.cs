using proto.challenge_mgr;
using static proto.challenge_mgr.ChallengeMgrMessageID;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Asks the arena's manager and keeps its answers in the model. A request without an answer changes nothing.</summary>
public sealed partial class ChallengeController : WatchedSingleton<ChallengeController>
{
    /// <summary>The two ways to unregister.</summary>
    public const int Withdraw = 0, GiveUp = 1;

    public ChallengeModel Model { get; } = new();

    public void Change(Action<ChallengeModel> change)
    {
        change(Model);
        TellChange();
    }

    /// <summary>Which arena is open, or when the next one opens.</summary>
    public static Question<GetChallengeRoomInfoResponse> GetChallengeRoomInfo(Component owner) =>
        Ask<GetChallengeRoomInfoRequest, GetChallengeRoomInfoResponse>(owner, GET_CHALLENGE_ROOM_INFO, new());

    public async void Register(Common.RoomKey roomkey)
    {
        var answer = await Ask<RegisterChallengeRequest, RegisterChallengeResponse>(this, REGISTER_CHALLENGE, new() { room_key = roomkey }).Quietly();
        ReslutTips(answer.Code, "报名", answer.Refusal?.result_desc);
        GetUserState(roomkey);
    }

    public async void UnRegister(Common.RoomKey roomkey, int type)
    {
        var answer = await Ask<UnregisterChallengeRequest, UnregisterChallengeResponse>(
            this, UNREGISTER_CHALLENGE, new() { room_key = roomkey, type = type }).Quietly();
        if (answer.Reply is { type: GiveUp, room_key: { } liveRoom })
            Entrances.Open.LiveRoomFromGame(liveRoom.TransferRoomKey());
        else
            ReslutTips(answer.Code, type == Withdraw ? "取消报名" : "弃权", null);
        GetUserState(roomkey);
    }

    public void AskToGiveUp(Common.RoomKey roomkey) =>
        NewAlert.Confirm(StrUtil.GetStr("弃权将放弃擂主资格，仍要弃权吗？"), () => UnRegister(roomkey, GiveUp)).DefaultToCancel();

    public void GetUserState(Common.RoomKey roomkey) => Fetch<GetChallengeUserStateRequest, GetChallengeUserStateResponse>(
        GET_CHALLENGE_USER_STATE, new() { room_key = roomkey }, reply => Model.State = (CHALLENGE_USER_STATE)(reply.state ?? 0));

    public void GetRegisterCount(Common.RoomKey roomkey) => Fetch<GetRegisterCountRequest, GetRegisterCountResponse>(
        GET_REGISTER_COUNT, new() { room_key = roomkey }, reply => Model.RegisterCount = reply.count ?? 0);

    /// <summary>Changes of the list are pushed from now on.</summary>
    public void GetRegisterList(Common.RoomKey roomkey) => Fetch<GetRegisterListRequest, GetRegisterListResponse>(
        GET_REGISTER_LIST, new() { room_key = roomkey }, reply => Model.Add(reply.user_list));

    public void OnUnSubRegisterList(Common.RoomKey roomkey) =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)UNSUB_REGISTER_LIST, new UnsubRegisterListRequest { room_key = roomkey }, ServerType.CHALLENGE_MGR);

    public void GetNextGameRemainTime(Common.RoomKey roomkey) => Fetch<GetNextGameRemainTimeRequest, GetNextGameRemainTimeResponse>(
        GET_NEXT_GAME_REMAIN_TIME,
        new() { room_key = roomkey },
        reply => Model.NextGame = (World.Time + (reply.remain_time_s ?? 0), reply.total_wait_time_s ?? 0));

    public void GetSelectedProbability(Common.RoomKey roomkey) => Fetch<GetSelectedProbabilityRequest, GetSelectedProbabilityResponse>(
        GET_SELECTED_PROBABILITY, new() { room_key = roomkey }, reply => Model.Probability = reply.probability ?? 0);

    /// <param name="result">Null when no answer came.</param>
    static void ReslutTips(int? result, string action, string? text)
    {
        if (result is null)
            Tips.TellNoAnswer();
        else if (result == 0)
            Tips.Show(StrUtil.GetStr("{0}成功", StrUtil.GetStr(action)));
        else if (string.IsNullOrEmpty(text))
            Tips.Show(StrUtil.GetStr("{0}失败:{1}", StrUtil.GetStr(action), result));
        else
            NewAlert.ShowAlert(text, AlertType.Ok);
    }

    async void Fetch<T, TReply>(ChallengeMgrMessageID msgID, T request, Action<TReply> keep) where T : class, IExtensible where TReply : class, IReply
    {
        if (await Ask<T, TReply>(this, msgID, request).Quietly() is not { Reply: { } reply })
            return;
        keep(reply);
        TellChange();
    }

    static Question<TReply> Ask<T, TReply>(Component owner, ChallengeMgrMessageID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.CHALLENGE_MGR);
}
