/*
 * Answers the messages of the vote room and pushes its news to the watchers. Client requests
 * arrive in one envelope message, which Receive unpacks and hands to Info or Vote; replies and
 * pushes are wrapped the same way by Envelope. AddTo hooks everything up and has room.Step called
 * four times a second. When the room raises Entered, OnPhase starts a round, settles it or opens
 * the boxes. Requests and phases work on the same votes and boxes, those in room.Book.
 */
using Mochuan.Practice.Tasks;
using proto.vote_game_mgr;
using vote_svr;
using static vote_svr.VoteSvrClientMsgID;
using Phase = Mochuan.Practice.Guess.VoteBroadcast.Phase;

namespace Mochuan.Practice.Guess;

/// <summary>The vote manager: takes the votes of the vote room, and tells the watchers how they stand and fare.</summary>
sealed class VoteServer(PracticeContext practice)
{
    /// <summary>
    /// A house player stakes at most six tens, so 60 tickets on a question.
    /// </summary>
    const int Refused = 1, MostHouseTens = 6;
    const double SecondsPerStep = .25;
    const string FreeVotes = "votes.free";

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_VOTE_SVR_MGR);
    readonly VoteBroadcast room = practice.Broadcasts.Vote;

    VoteBook Book => room.Book;

    public static void AddTo(PracticeContext practice)
    {
        var votes = new VoteServer(practice);
        votes.server.On<VoteSvrMgrClientMsg, VoteSvrMgrClientMsg>(VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG, votes.Receive);
        votes.server.On(VoteSvrMgrClientMsgID.MIT_FETCH_VOTE_GLOBAL_CFG, _ =>
        {
            var config = new FetchVoteGlobalCfgResponse { result = 0, vote_fee_cfg = new() };
            config.vote_fee_cfg.sections.AddRange(VoteTerms.Fees);
            return config;
        });
        // The key is made once and captured, so both answers below name the same room, while the
        // waiting time is worked out anew at each call.
        var (rooms, key) = (practice.Gateway.Server(Servers.SVR_TYPE_VOTE_GAME_MGR), votes.room.Key.TransferRoomKey());
        rooms.On(VoteGameMgrMessageID.GET_ROOM_KEY, _ => new GetRoomKeyResponse { result = 0, room_key = key });
        rooms.On(VoteGameMgrMessageID.GET_WAIT_TIME, _ =>
            new GetWaitTimeResponse { result = 0, room_key = key, wait_time_ms = (long)(votes.room.SecondsUntilWarning * 1000) });
        practice.Web.AddHtml("/mochuanAppWeb/exerciseRule", call => VoteTerms.Rules(call.Language).Write(call.Language));
        practice.Web.AddHtml("/mochuanAppWeb/exerciseRuleTable", call => VoteTerms.FeeRules(call.Language).Write(call.Language));
        // Hooked up before the steps begin, or a phase entered by an early step would start no
        // round and settle nothing.
        votes.room.Entered += votes.OnPhase;
        practice.Every(SecondsPerStep, votes.room.Step);
    }

    /// <summary>
    /// msg_id picks the inner message and data holds its encoded bytes. A vote request that decodes
    /// to null fails its guard and falls to the last arm, which gives null as for an unknown id. A
    /// missing round key becomes an empty one, so that Refusal has something to compare with the
    /// current round.
    /// </summary>
    VoteSvrMgrClientMsg? Receive(Session from, VoteSvrMgrClientMsg envelope) => (VoteSvrClientMsgID?)envelope.msg_id switch
    {
        MIT_FETCH_VOTE_INFO => Envelope(MIT_FETCH_VOTE_INFO, Info(from.Uid)),
        MIT_DO_VOTE when NetMessage.DecodeProto<DoVoteRequest>(envelope.data ?? []) is { } request =>
            Envelope(MIT_DO_VOTE, Vote(from.Uid, VoteRound.Of(envelope.vote_round_key ?? new()), request)),
        _ => null,
    };

    FetchVoteInfoResponse Info(long uid)
    {
        var box = Book.BoxOf(uid);
        var info = new FetchVoteInfoResponse
        {
            result = 0,
            user_vote_summary = Summary(uid),
            user_treasure_box = new() { uid = uid, treasure_box_type = box.Level, field_ticket_str = VoteTerms.InTickets(box.Coins) },
        };
        info.choice_vote_info.AddRange(Book.Tallies());
        return info;
    }

    /// <summary>
    /// A choice of 0 means that the player has no vote on this question yet; Vote and Refusal rely
    /// on that. As a player may back one side only, the first vote speaks for a later one too.
    /// After one vote of 500 tickets, left_num is 2 - 1 = 1 and ticket_sum is 500.
    /// </summary>
    UserVoteSummary Summary(long uid)
    {
        var own = Book.VotesOf(uid);
        return new()
        {
            uid = uid,
            choice = own.FirstOrDefault()?.choice ?? 0,
            left_num = VoteTerms.VotesARound - own.Count,
            ticket_sum = own.Sum(vote => vote.ticket),
            daily_free_vote_left_num = VoteTerms.FreeVotesADay - practice.Counters.Today(uid, FreeVotes),
        };
    }

    DoVoteResponse Vote(long uid, VoteRound round, DoVoteRequest request)
    {
        // Taken before Book.Add, because the limits and the deed depend on how the player stood
        // without this vote.
        var (before, isFree) = (Summary(uid), request.free_vote == true);
        var refusal = Refusal(round, request, before);
        // Add runs only if nothing was refused; by then Refusal has made sure that choice, and
        // ticket for a paid vote, have values. When Add itself gives null, the reply falls back to
        // the text about too few coins. A free vote enters the book with 0 tickets.
        if (refusal is not null || Book.Add(practice.Accounts[uid], request.choice!.Value, isFree ? 0 : request.ticket!.Value) is not { } vote)
            return new() { result = Refused, result_desc = practice.Translate(uid, refusal ?? "墨币不足") };
        // Counted once the vote is in the book, so a refused vote uses up no free one.
        if (isFree)
            practice.Counters.Add(uid, FreeVotes);
        // Just the first vote on a question is a deed; the second finds a choice already made.
        if (before.choice == 0)
            practice.Deeds.Add(uid, Deed.Vote);
        Announce(vote);
        return new() { result = 0, user_vote_summary = Summary(uid) };
    }

    /// <summary>
    /// Gives the text for the player, or null when the vote may stand. The arms are tried from the
    /// top, so the later ones can count on an open round, a valid choice numbered from 1 and a vote
    /// left. A free vote must be the first on its question, and its ticket field is not looked at.
    /// For a paid vote, 2000 tickets already staked leave room for 1000 more: a sum of 3000 passes,
    /// 3001 does not.
    /// </summary>
    string? Refusal(VoteRound round, DoVoteRequest request, UserVoteSummary own) => request switch
    {
        _ when round != room.Round || room.Now is not (Phase.Voting or Phase.Closing) => "本题投票已结束",
        _ when request.choice is not > 0 || request.choice > room.Question.Choices.Length => "请选择要投票的选项",
        _ when own.choice != 0 && own.choice != request.choice => "投票只能选择一方",
        _ when own.left_num < 1 => "本题的投票次数已用完",
        { free_vote: true } => own.choice != 0 || own.daily_free_vote_left_num < 1 ? "免费次数已用完" : null,
        { ticket: > 0 and <= VoteTerms.MostAtOnce } when own.ticket_sum + request.ticket <= VoteTerms.MostInARound => null,
        _ => "投票数额超出限制",
    };

    /// <summary>
    /// To be called after Book.Add, since the tallies are read here and have to include the vote
    /// they are sent with.
    /// </summary>
    void Announce(UserVoteItem vote)
    {
        var notice = new DoVoteNotify { cur_user_vote_item = vote };
        notice.choice_vote_info_change.AddRange(Book.Tallies().Select(tally => new ChoiceVoteInfoChange { choice_vote_summary = tally.choice_vote_summary }));
        PushToRoom(MIT_DO_VOTE_NOTIFY, notice);
    }

    void OnPhase(Phase phase)
    {
        if (phase == Phase.Voting)
            BeginRound();
        else if (phase == Phase.Answered)
            Settle();
        else if (phase == Phase.Resting)
            OpenBoxes();
    }

    /// <summary>Each house player votes once, at some time and without knowing the answer.</summary>
    void BeginRound()
    {
        // The round is kept for the timers below, which compare it when they fire and drop a vote
        // whose question has passed.
        var (start, round) = (new VoteRoundStartNotify(), room.Round);
        start.choice_vote_info.AddRange(Book.Tallies());
        PushToRoom(MIT_VOTE_ROUND_START_NOTIFY, start);
        foreach (var player in practice.Accounts.All.Where(account => account.IsHouse && Book.VotesOf(account.Uid).Count == 0))
            practice.After(practice.Chance.Next(1, VoteBroadcast.SecondsToVote * 2 / 3), () =>
            {
                // Next leaves out its upper bound: with 4 choices the vote falls on 1 to 4, and
                // the stake is 10, 20 and so on up to 60.
                if (room.Round == round && room.Now == Phase.Voting)
                    Announce(Book.Add(player, practice.Chance.Next(room.Question.Choices.Length) + 1, 10 * (practice.Chance.Next(MostHouseTens) + 1))!);
            });
    }

    void Settle()
    {
        // Each result goes to its own player, with coins turned into tickets (250 coins read 2.5).
        // Players whose box has risen are gathered here for one message to the whole room.
        var risen = new UserTreasureBoxChangeBroadcast();
        foreach (var (uid, isRight, won, box, hasRisen) in Book.Settle(room.Question.RightChoice))
        {
            Push(uid, MIT_USER_TREASURE_BOX_CHANGE_NOTIFY, new UserTreasureBoxChangeNotify
            {
                uid = uid,
                is_win = isRight,
                right_choice = room.Question.RightChoice,
                win_ticket_str = VoteTerms.InTickets(won),
                treasure_box_type = box.Level,
                field_ticket_str = VoteTerms.InTickets(box.Coins),
                box_buff_percent = box.BonusPercent,
            });
            if (hasRisen)
                risen.user_list.Add(new()
                {
                    uid = uid,
                    nickname = practice.Accounts[uid].Nickname,
                    englishname = practice.Accounts[uid].GlobalName,
                    winning_streak_num = box.Streak,
                    treasure_box_type = box.Level,
                    box_buff_percent = box.BonusPercent,
                });
        }
        if (risen.user_list.Count > 0)
            PushToRoom(MIT_USER_TREASURE_BOX_CHANGE_BROADCAST, risen);
    }

    void OpenBoxes()
    {
        foreach (var (uid, box) in Book.OpenBoxes())
        {
            // The net loss of the set; it is negative for a player whose payout exceeds what was
            // spent.
            new VoteRebates(practice).Lose(uid, room.Round.RoomKey, box.Spent - box.Payout);
            var opened = new UserTreasureBoxOpenNotify
            {
                uid = uid,
                treasure_box_type = box.Level,
                has_box_buff = box.Level > 0,
                box_buff_percent = box.BonusPercent,
                box_opened_money = box.Payout,
                field_win_num = box.Wins,
                field_round_num = VoteTerms.Rounds,
            };
            if (box.AiPoints > 0)
                opened.box_award_item_list.Add(
                    new() { item_id = (int)BoxAwardItemType.ItemOrLenJiFen, item_name = practice.Translate(uid, "澄弈积分"), item_count = box.AiPoints });
            Push(uid, MIT_USER_TREASURE_BOX_OPEN_NOTIFY, opened);
        }
    }

    void PushToRoom<T>(VoteSvrClientMsgID id, T message) where T : class, IExtensible
    {
        foreach (var watcher in room.Watchers)
            Push(watcher.Session.Uid, id, message);
    }

    void Push<T>(long uid, VoteSvrClientMsgID id, T message) where T : class, IExtensible =>
        server.Push(uid, VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG, Envelope(id, message));

    /// <summary>
    /// The key is that of the round running when the message is built, even if the request named
    /// another.
    /// </summary>
    VoteSvrMgrClientMsg Envelope<T>(VoteSvrClientMsgID id, T message) where T : class, IExtensible =>
        new() { vote_round_key = room.Round.Key, msg_id = (int)id, data = NetMessage.EncodeProto(message), result = 0 };
}
