using System.Text;
using Mochuan.Client.Features.Lad;
using Mochuan.Tests.Practice;
using proto;
using ProtoBuf;
using static proto.LdqsMessageID;

namespace Mochuan.Tests.Features.Lad;

public sealed class LibraryRulesTests
{
    const string Position = "(;SZ[13]SE[B]AB[ba][bb]AW[aa]", Problem = Position + "(;B[ac];W[ee];B[ab]C[正解])(;B[dd];W[ab]))";

    [Theory]
    [InlineData(Problem, true)]
    [InlineData("", false)]
    [InlineData("(;SZ[13])", false)]
    [InlineData("(;SZ[2]AB[aa])", false)]
    [InlineData("(;SZ[13]AB[aa][an])", false)]
    [InlineData("(;SZ[13]AB[aa]AW[aa])", false)]
    [InlineData("(;SZ[13]AB[aa]LB[zz:A])", false)]
    [InlineData("(;SZ[13]AB[aa](;B[b]C[正解]))", false)]
    public void Only_a_sound_problem_text_is_read(string text, bool isRead)
    {
        using var world = new TestWorld();
        Assert.Equal(isRead, ProblemText.Read(text) is not null);
    }

    [Theory]
    [InlineData(1000, 10_000, 1000)]
    [InlineData(100_000, 10_000, 9000)]
    [InlineData(long.MaxValue, 9_000_000_000, Bounty.Maxmoney)]
    public void A_chip_keeps_the_bounty_within_the_balance_and_the_limit(long chip, long balance, long amount)
    {
        using var world = new TestWorld();
        var bounty = new Bounty();
        bounty.Add(chip, balance);
        Assert.Equal(amount, bounty.GuessNum);
    }

    [Fact]
    public void A_bounty_is_paid_out_whole_once_a_person_and_only_for_the_right_line()
    {
        using var service = new PracticeService();
        var maker = service.LogIn("甲");
        int? Publish(string sgf, int people, ulong coins) => Ask<LdMakeAQuestionReq, LdMakeAQuestionRsp>(
            maker, MID_CS_MAKE_A_QUESTION, new() { sgf_data = Encoding.UTF8.GetBytes(sgf), reward_quorum = people, reward_amount = coins }).err_code;
        (int?, long?) Answer(PracticePlayer player, string line = ";B[ac];W[ee];B[ab]")
        {
            var reply = Ask<RSAnswerOneQuestionReq, RSAnswerOneQuestionRsp>(
                player, MTD_CS_RS_ANSWER_ONE_QUESTION, new() { sq_type = 2, item_id = 1, sgf_data = Encoding.UTF8.GetBytes($"{Position}({line}))") });
            return (reply.err_code, reply.reward_money);
        }

        Assert.Equal(3, Publish(Position + "(;B[dd]))", 1, 1000));
        Assert.Equal(3, Publish(Problem, 0, 1000));
        Assert.Equal(3, Publish(Problem, 1, ulong.MaxValue));
        Assert.Equal(-1, Publish(Problem, 1, 1_000_000));
        Assert.Null(Publish(Problem, 2, 1001));

        var first = service.LogIn("乙");
        Assert.Equal((2, null), Answer(maker));
        Assert.Equal((3, null), Answer(first, ";B[ac]C[正解]"));
        Assert.Equal((3, null), Answer(first, ";B[dd];W[ab]C[正解]"));
        Assert.Equal((null, 500), Answer(first));
        Assert.Equal((2, null), Answer(first));
        Assert.Equal((null, 501), Answer(service.LogIn("丙")));
        Assert.Equal((null, 0), Answer(service.LogIn("丁")));
        Assert.Equal(0, service.Context.Wallet.Balance(maker.Uid, new("bounties")));
    }

    [Fact]
    public void No_floor_is_skipped_and_a_bought_answer_wins_no_bounty_in_the_tower_or_through_the_link()
    {
        using var service = new PracticeService();
        var (maker, buyer, solver) = (service.LogIn("甲"), service.LogIn("乙"), service.LogIn("丙"));
        static int? Submit(PracticePlayer player, int id) =>
            Ask<Submitanswer, Submitanswerresp>(player, MID_CS_SUBMIT_ANSWER, new() { ques_id = id, stars = 3 }).errcode;

        Assert.Equal(9, Ask<EnterQuesLib, EnterQuesLibResp>(maker, MID_CS_ENTER_EXAM_LIB, new()).summary.Count);
        Assert.Equal(3, Submit(solver, 10002));
        Ask<LdMakeQBQuestionReq, LdMakeQBQuestionRsp>(maker, MID_CS_MAKE_QB_QUESTION, new() { qb_item_id = 10001, reward_quorum = 1, reward_amount = 1000 });
        for (var times = 0; times < 2; times++)
            Ask<SeeAnswerRequest, SeeAnswerResp>(buyer, MID_CS_SEE_ANSWER, new() { ques_id = 10001 });
        Assert.Equal(9900, service.Context.Wallet.Balance(buyer.Uid, Asset.Coins));
        var line = ProblemText.Read(Ask<FetchRequest, FetchResp>(buyer, MID_CS_FETCH_EXAM_LIST, new() { ques_id = 10001, count = 1 }).summary[0].sgf)!;
        line.GetCorrectPath();
        Assert.Equal((2, 3, null), (Propose(buyer, kind: 1, line.ToAnswerSGF()), Propose(solver, kind: 1, "(;SZ[19]AB[aa](;B[ss]))"), Propose(solver, kind: 1, line.ToAnswerSGF())));
        Assert.All([maker, buyer, solver], player => Assert.Null(Submit(player, 10001)));

        var answer = Assert.Single(Ask<OpenAQBQuestionReq, OpenAQBQuestionRsp>(
            maker, MID_CS_OPEN_ONE_QBQUESTION, new() { item_id = 10001, answer_page_itemnum = 10 }).a_items);
        Assert.Equal("丙", answer.player_info.nickname);
        Assert.Equal(11_000, service.Context.Wallet.Balance(solver.Uid, Asset.Coins));
    }

    [Fact]
    public void A_solution_must_be_playable_and_only_the_asker_pays_for_it_once()
    {
        using var service = new PracticeService();
        var (asker, helper) = (service.LogIn("甲"), service.LogIn("乙"));
        static int? Pay(PracticePlayer player, long coins) => Ask<PSRewardOneAnswererReq, PSRewardOneAnswererRsp>(
            player, MTD_CS_REWARD_ONE_ANSWERER, new() { answerer_uid = (uint)player.Uid, answer_item_id = 1, reward_money = coins }).err_code;
        Ask<LdMakeAPSQuestionReq, LdMakeAPSQuestionRsp>(asker, MID_CS_MAKE_A_PSQUESTION, new() { sgf_data = Encoding.UTF8.GetBytes(Position + ")") });

        const string Line = Position + "(;B[ab]))";
        (PracticePlayer Player, string Text)[] proposals =
            [(helper, Position + ")"), (helper, Position + "(;B[bb]))"), (helper, "(;SZ[19]AB[aa](;B[ss]))"), (asker, Line), (helper, Line), (helper, Line)];
        Assert.Equal([3, 3, 3, 2, null, 2], proposals.Select(proposal => Propose(proposal.Player, kind: 3, proposal.Text)).ToList());
        Assert.Equal([3, 3, -1, null, 4], new[] { Pay(helper, 1000), Pay(asker, -5), Pay(asker, 1_000_000), Pay(asker, 1000), Pay(asker, 1000) });
        Assert.Equal([9000, 11_000], new[] { asker, helper }.Select(player => service.Context.Wallet.Balance(player.Uid, Asset.Coins)));
    }

    static int? Propose(PracticePlayer player, int kind, string text) => Ask<RSAnswerOneQuestionReq, RSAnswerOneQuestionRsp>(
        player, MTD_CS_RS_ANSWER_ONE_QUESTION, new() { sq_type = kind, item_id = 1, sgf_data = Encoding.UTF8.GetBytes(text) }).err_code;

    static TReply Ask<T, TReply>(PracticePlayer player, LdqsMessageID id, T request) where T : class, IExtensible where TReply : class, IExtensible
    {
        player.Say(id, request);
        return player.Hear<TReply>(id + 1);
    }
}
