using Mochuan.Practice.Problems;
using Mochuan.Tests.Practice;
using proto.challenge_mgr;
using proto.game;
using proto.room;
using static proto.LdqsMessageID;
using static proto.room.RoomMessageID;

namespace Mochuan.Tests.Endurance;

/// <summary>The same days for what users have to do with each other: bounties, invitations, and stakes while somebody challenges the arena.</summary>
public sealed partial class KilledServiceTests
{
    const double SecondsToTheDraw = 17;

    static readonly int[] problems = [.. ProblemLibrary.All.Select(problem => problem.TowerId).Order()];

    /// <summary>The problem of the tower that each has solved last.</summary>
    readonly Dictionary<long, int> solved = [];

    /// <summary>One who challenges the arena, and two who invite each other.</summary>
    PracticePlayer[] others = [];

    /// <summary>The two are on their way to a game.</summary>
    Meeting? meeting;

    [Fact]
    public void Bounties_stakes_and_invitations_reach_whom_they_are_for()
    {
        others = [service.LogIn("丙"), service.LogIn("丁"), service.LogIn("戊")];
        Live(BadDays / 3, Deal, ["ledger", "postings", "posting_answers", "tower_results", "open_stakes", "answers"]);
        if (service.Server.Games.IsPlaying(others[0].Uid))
            others[0].GiveUp();
        service.PassDays(1);
        service.Until(() => Count($"SELECT count(*) FROM open_stakes WHERE uid IN ({black.Uid}, {white.Uid})") == 0);
        checkedDeeds = 0;
        CheckDeeds();
        CheckKinds("bounty", "problem", "stake");
        // Whoever has solved a problem got each bounty of the other whole, and nobody else did.
        Assert.Equal(0, Count($"""
            SELECT count(*) FROM postings JOIN tower_results AS results ON results.question = postings.question AND results.uid != postings.uid
            WHERE NOT EXISTS (SELECT 1 FROM posting_answers WHERE posting = postings.id AND uid = results.uid AND paid = amount)
            """));
        Assert.Equal(0, Count($"SELECT sum(amount) FROM ledger WHERE reason = '答对悬赏题'"));
        // All that was staked has been paid out or given back, or still waits.
        Assert.Equal(0, Count($"""
            SELECT (SELECT sum(amount) FROM ledger WHERE reason IN ('支持', '支持获胜', '支持退还')) + (SELECT ifnull(sum(amount - fee), 0) FROM open_stakes)
            """));
    }

    void Deal()
    {
        var player = Both[chance.Next(2)];
        serial++;
        switch (chance.Next(8))
        {
            case 0:
                Challenge();
                break;
            case 1 when meeting is null:
                meeting = new(serial);
                Meet();
                break;
            case < 4:
                OfferBounty(player);
                break;
            case < 6:
                SolveProblem(player);
                break;
            default:
                Stake(player, isInArena: true);
                break;
        }
    }

    int NextProblem(long uid) => problems.First(problem => problem > solved.GetValueOrDefault(uid));

    /// <summary>The other will win it with his next problem.</summary>
    void OfferBounty(PracticePlayer player)
    {
        var (number, coins, other) = (serial, 1000 + serial, Both.Single(other => other != player));
        var request = new proto.LdMakeQBQuestionReq { qb_item_id = (uint)NextProblem(other.Uid), reward_quorum = 1, reward_amount = (ulong)coins };
        Do("bounty", 1, $"SELECT count(*) FROM postings WHERE uid = {player.Uid} AND amount = {coins}", () =>
            Ask<proto.LdMakeQBQuestionReq, proto.LdMakeQBQuestionRsp>(player, MID_CS_MAKE_QB_QUESTION, request, number, MID_SC_MAKE_QB_QUESTION) is { } reply
                ? reply.err_code ?? 0
                : null);
    }

    void SolveProblem(PracticePlayer player)
    {
        var (number, problem) = (serial, solved[player.Uid] = NextProblem(player.Uid));
        var request = new proto.Submitanswer { ques_id = problem, stars = 3 };
        Do("problem", 1, $"SELECT count(*) FROM tower_results WHERE uid = {player.Uid} AND question = {problem}", () =>
            Ask<proto.Submitanswer, proto.Submitanswerresp>(player, MID_CS_SUBMIT_ANSWER, request, number, MID_SC_SUBMIT_ANSWER) is { } reply
                ? reply.errcode ?? 0
                : null);
    }

    /// <summary>A user's game takes the place of the house's in the arena, or he gives it up.</summary>
    void Challenge()
    {
        var challenger = others[0];
        if (service.Server.Games.IsPlaying(challenger.Uid))
        {
            Ask<GiveUpRequest, GiveUpResponse>(challenger, GoGameMessageID.GC_GIVE_UP_REQUEST, new());
            return;
        }
        var request = new RegisterChallengeRequest { room_key = service.Context.Broadcasts.Arena.Key.TransferRoomKey() };
        if (Ask<RegisterChallengeRequest, RegisterChallengeResponse>(challenger, ChallengeMgrMessageID.REGISTER_CHALLENGE, request) is null)
            return;
        service.Pass(SecondsToTheDraw);
        if (!service.IsDead && service.Server.Games.Find(challenger.Uid) is { IsStarted: false })
            Ask<GameSvrRoomMsgResponse, GameSvrRoomMsgResponse>(challenger, GoGameMessageID.GC_READY_REQUEST, new());
    }

    /// <summary>One invites the other, who accepts, and both sit down. Whatever the service has died of is asked again.</summary>
    void Meet()
    {
        var (host, guest) = (others[1], others[2]);
        var invitation = new InvitePlayerRequest { invitee_uid = guest.Uid, rule = InviteRule.For(InviteMode.Normal).ToGameRule(host.Uid) };
        meeting!.Session ??= Ask<InvitePlayerRequest, InvitePlayerResponse>(host, RM_INVITE_PLAYER_REQUEST, invitation)?.session_id;
        if (meeting.Session is null)
            return;
        var acceptance = new GameRuleAnswerRequest { session_id = meeting.Session, accept = true };
        if (Ask<GameRuleAnswerRequest, GameRuleAnswerResponse>(guest, GC_GAME_RULE_ANSWER_REQUEST, acceptance, meeting.Number) is not { } answer)
            return;
        Assert.Equal(0, answer.result);
        service.Until(() => service.IsDead || service.Server.Games.Find(guest.Uid)?.SeatOf(host.Uid) is not null);
        foreach (var friend in new[] { host, guest })
            if (service.IsDead || Ask<GameSvrRoomMsgResponse, GameSvrRoomMsgResponse>(friend, GoGameMessageID.GC_READY_REQUEST, new()) is null)
                return;
        // They have met: what becomes of the game is no matter.
        meeting = null;
        Ask<GiveUpRequest, GiveUpResponse>(host, GoGameMessageID.GC_GIVE_UP_REQUEST, new());
    }

    /// <param name="Number">That of the acceptance, by which the next service knows it again.</param>
    sealed record Meeting(long Number)
    {
        public long? Session { get; set; }
    }
}
