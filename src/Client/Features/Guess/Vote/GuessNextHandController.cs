using Mochuan.Client.Features.Chat;
using proto.game;
using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>Follows the rounds of a vote room, from the room's frames and the vote manager's messages, and casts the user's votes.</summary>
public sealed class GuessNextHandController : WatchedSingleton<GuessNextHandController>
{
    const int VotesARound = 2;
    const double SecondsForReply = 6;

    DelayedCall? unanswered;

    public GuessNextHandController() => Taps = new VoteTaps(this);

    public GuessNextHandModel Model { get; } = new();

    public VoteTaps Taps { get; }

    static bool IsLiveRoom => SceneMgr.Inst.CurSceneName == SceneType.GrandstandScene && LiveInfo.IsGuessNextHandRoom;

    public static void PlaySound(string name)
    {
        if (XmlSetting.Inst.m_AnimationAudio)
            ShareSounds.Inst.PlaySoundOnce(name);
    }

    /// <summary>A toast in its usual place would hide the letters while their time runs.</summary>
    public static void Tell(string text, double seconds = 2) => Tips.Show(text, countdownTime: seconds, position: TipsPositionEnum.Bottom);

    /// <summary>Adds a line to the chat of the vote room, if that is on the screen.</summary>
    public static void Say(ChatInfo line)
    {
        if (IsLiveRoom)
            IOSChatHallController.Inst.SettleHallDetailInfoData(line);
    }

    /// <summary>Every game of a live room begins so; in a vote room each round is a game.</summary>
    public void InitVoteConfig(StartSetPieceNotify start)
    {
        var round = start.vote_cfg is not { } config ? null : new VoteRound(
            (start.server_type ?? 0, start.server_id ?? 0, start.room_id ?? 0, start.room_create_time ?? 0),
            start.game_no ?? 0, config.current_field, config.current_round_number);
        if (round?.Room != Model.Round?.Room)
            Taps.Send();
        Taps.Drop();
        Model.BeginRound(start.vote_cfg, round);
        TellChange();
    }

    /// <summary>Asks for what the room's frames do not say. A fee table that was lost is asked for again.</summary>
    public async void FetchInfo()
    {
        if (Model.Round is not { } round)
            return;
        VoteCommand.FetchInfo(round);
        GetWaitTime(round);
        if (Model.cfgSections is null && await VoteCommand.GetVoteCfg(this) is { Reply: { } config })
            Model.cfgSections = config.vote_fee_cfg?.sections ?? [];
    }

    public void AddVoteTicket(VoteRound round, int chose, long count, bool freeVote)
    {
        Log.Info($"AddVoteTicket chose:{chose};count{count}");
        VoteCommand.DoVote(round, chose, count, freeVote);
        // Pushes share the reply's id, so the channel's own time-out may never come.
        unanswered?.Stop();
        unanswered = Delay(SecondsForReply, () => OnVoteFailed(Tips.NoAnswer));
    }

    /// <summary>The server still takes the taps that were waiting.</summary>
    public void VoteOverWarnNotify()
    {
        Taps.Send();
        Taps.Drop();
        Model.VoteOverWarn = true;
        TellChange();
    }

    /// <param name="isLive">The answer has only just been given, rather than being replayed.</param>
    public void EndRound(VoteChessNotify answer, bool isLive)
    {
        Taps.Drop();
        (Model.Answer, Model.WaitEnd) = (answer, 0);
        Model.pointList = answer.right_vote_point is { } point ? [point] : [];
        if (isLive && Model.IsAllowFreeChat)
            Say(ChatInfo.OfSystem(RichText.Escape(Model.Title)));
        TellChange();
    }

    internal void OnVoted(DoVoteResponse reply, int envelopeResult)
    {
        unanswered?.Stop();
        if (reply.result != 0)
        {
            OnVoteFailed(StringHelper.Either(reply.result_desc, StrUtil.GetStr("操作异常，错误码：{0}", reply.result ?? envelopeResult)));
            return;
        }
        Model.SetSummary(reply.user_vote_summary);
        UserInfoData.Inst.UpdateSelfInfo();
        TellChange();
    }

    internal void OnSomebodyVoted(DoVoteNotify notice)
    {
        if (notice.cur_user_vote_item is { } vote && Model.TallyOf(vote.choice) is { } tally)
        {
            tally.Votes.Add(vote);
            if (vote.uid == Self.uid)
                Model.currentChose = Model.actualSelectIndex = vote.choice ?? 0;
        }
        foreach (var change in notice.choice_vote_info_change)
            Model.TallyOf(change.choice_vote_summary?.choice)?.Summary = change.choice_vote_summary!;
        TellChange();
    }

    internal void OnVoteInfo(FetchVoteInfoResponse info)
    {
        Model.SetTallies(info.choice_vote_info);
        Model.SetSummary(info.user_vote_summary);
        Model.actualSelectIndex = Taps.Waiting?.Choice ?? info.user_vote_summary?.choice ?? 0;
        if (Model.actualSelectIndex != 0)
            Model.currentChose = Model.actualSelectIndex;
        Model.Box = info.user_treasure_box ?? Model.Box;
        TellChange();
    }

    internal void OnRoundStart(VoteRoundStartNotify start)
    {
        Taps.Drop();
        (Model.currentChose, Model.actualSelectIndex, Model.ticket_sum, Model.suplusCount) = (0, 0, 0, VotesARound);
        Model.SetTallies(start.choice_vote_info);
        TellChange();
    }

    internal void OnOwnResult(UserTreasureBoxChangeNotify result)
    {
        if (!IsLiveRoom)
            return;
        var box = TreasureBox.Of(result.treasure_box_type);
        if (result.treasure_box_type > (Model.Box.treasure_box_type ?? 0))
            Say(box.Congratulation(Self.userName, box.Wins, result.box_buff_percent));
        Model.Result = result;
        Model.Box = new() { treasure_box_type = result.treasure_box_type, field_ticket_str = result.field_ticket_str };
        PlaySound(Model.IsLastRound ? GameResPath.TaskResult : result.is_win == true ? GameResPath.AnswerOk : GameResPath.Fail);
        TellChange();
    }

    internal void OnBoxOpened(UserTreasureBoxOpenNotify box, VoteRound round)
    {
        if (box.box_opened_money is not > 0 && box.box_award_item_list.Count == 0)
            return;
        // Who has left the room gets his share, too.
        UserInfoData.Inst.UpdateSelfInfo();
        if (!IsLiveRoom || !RoomManage.getLiveRoom.IsAt(round.RoomKey))
            return;
        Model.Box = new();
        GuessNextResultView.Show(box);
        TellChange();
    }

    /// <summary>Only the server knows what stands now, and how many coins there are.</summary>
    void OnVoteFailed(string why)
    {
        Tell(why);
        UserInfoData.Inst.UpdateSelfInfo();
        if (IsLiveRoom)
            FetchInfo();
    }

    async void GetWaitTime(VoteRound round)
    {
        if (await VoteCommand.GetWaitTime(this, round) is { Reply.wait_time_ms: { } wait } && round == Model.Round)
            Model.WaitEnd = World.Time + wait / 1000.0;
    }
}
