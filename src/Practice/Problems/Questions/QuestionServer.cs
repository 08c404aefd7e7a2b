using proto;
using static proto.LdqsMessageID;
using static proto.ShareQuestionType;

namespace Mochuan.Practice.Problems;

/// <summary>The problems that users make, bounties, and whatever is opened and answered through a link.</summary>
sealed class QuestionServer(Postings postings, TowerServer towers, SolutionServer solutions)
{
    const int Refused = (int)ErrCodeID.ECID_ERROR;

    /// <summary>Within reach of a new account's coins.</summary>
    static readonly (int People, long Coins)[] Tiers = [(1, 1000), (2, 2000), (5, 5000), (10, 10_000), (20, 50_000)];

    public static void AddTo(PracticeContext practice)
    {
        var postings = new Postings(practice);
        var questions = new QuestionServer(postings, TowerServer.AddTo(practice, postings), SolutionServer.AddTo(practice, postings));
        var server = practice.Gateway.Server(Servers.SVR_TYPE_LD_SVR);
        server.On<LdqInitReq, LdqInitResp>(MID_CS_LDQ_INIT, MID_SC_LDQ_INIT, (_, _) => Configuration());
        server.On<LdMakeAQuestionReq, LdMakeAQuestionRsp>(MID_CS_MAKE_A_QUESTION, MID_SC_MAKE_A_QUESTION, questions.Publish);
        server.On<GetMakeQuestionListReq, GetMakeQuestionListRsp>(MID_CS_GET_MAKEQUESTION_LIST, MID_SC_GET_MAKEQUESTION_LIST, questions.ListOwn);
        server.On<OpenAMakeQuestionReq, OpenAMakeQuestionRsp>(MID_CS_OPEN_ONE_MQUESTION, MID_SC_OPEN_ONE_MQUESTION, questions.OpenOwn);
        server.On<LdMakeQBQuestionReq, LdMakeQBQuestionRsp>(MID_CS_MAKE_QB_QUESTION, MID_SC_MAKE_QB_QUESTION, questions.OfferBounty);
        server.On<OpenAQBQuestionReq, OpenAQBQuestionRsp>(MID_CS_OPEN_ONE_QBQUESTION, MID_SC_OPEN_ONE_QBQUESTION, questions.ListAnswerers);
        server.On<RSOpenOneQuestionReq, RSOpenOneQuestionRsp>(MTD_CS_RS_OPEN_ONE_QUESTION, MTD_SC_RS_OPEN_ONE_QUESTION, questions.OpenShared);
        server.On<RSAnswerOneQuestionReq, RSAnswerOneQuestionRsp>(MTD_CS_RS_ANSWER_ONE_QUESTION, MTD_SC_RS_ANSWER_ONE_QUESTION, questions.Answer);
        practice.Gateway.Joined += session => server.Send(session, MID_SC_LDQ_INIT, Configuration());
        practice.Web.AddHtml("/LAD", questions.SharedPage);
    }

    static LdqInitResp Configuration()
    {
        var reply = new LdqInitResp { qlcfg = new() };
        reply.qlcfg.rewardcfg.AddRange(Tiers.Select(tier => new Rewardcfg { personcount = tier.People, money = tier.Coins }));
        return reply;
    }

    static MakeQuestionItem Made(Posting posting) => new()
    {
        id = (uint)posting.Id,
        sgf_data = posting.Text,
        create_timestamp = posting.Time,
        partin_quorum = posting.Answers,
        number_of_rightanswer = posting.Answers,
        reward_quorum = posting.Quorum,
        reward_amount = (ulong)posting.Amount,
        is_over = posting.IsOver ? 1 : 0,
    };

    static QBQuestionItem Listed(Posting posting) => new()
    {
        id = (uint)posting.Id,
        sgf_data = posting.Text,
        reward_quorum = posting.Quorum,
        reward_amount = (ulong)posting.Amount,
        is_over = posting.IsOver ? 1 : 0,
    };

    LdMakeAQuestionRsp Publish(Session from, LdMakeAQuestionReq request)
    {
        var sgf = ProblemText.Of(request.sgf_data);
        if (ProblemText.Read(sgf)?.GetCorrectPath() != true)
            return new() { err_code = Refused };
        var (error, id) = postings.Add(from.Uid, SQT_MAKE_QUESTION_T, 0, sgf, request.reward_quorum ?? 0, request.reward_amount ?? 0);
        return new() { uid = (uint)from.Uid, err_code = error, item_id = id };
    }

    GetMakeQuestionListRsp ListOwn(Session from, GetMakeQuestionListReq request)
    {
        var reply = new GetMakeQuestionListRsp { uid = (uint)from.Uid };
        foreach (var own in postings.Of(from.Uid, SQT_MAKE_QUESTION_T, request.page_cnt, request.page_item_num))
            reply.items.Add(new() { id = (uint)own.Id, sgf_data = own.Text, create_timestamp = own.Time, partin_quorum = own.Answers });
        return reply;
    }

    OpenAMakeQuestionRsp OpenOwn(Session from, OpenAMakeQuestionReq request)
    {
        var reply = new OpenAMakeQuestionRsp { uid = (uint)from.Uid, item_id = request.item_id };
        if (postings.Find(SQT_MAKE_QUESTION_T, request.item_id) is not { } own || own.Author != from.Uid)
            return reply;
        reply.item = Made(own);
        foreach (var (id, posting, uid, paid, time, _) in postings.AnswersTo(own, request.answer_page_itemnum))
            reply.a_items.Add(new() { id = id, p_id = posting, uid = uid, answer_timestamp = time, player_info = postings.Player(uid), reward_bonus = paid });
        return reply;
    }

    /// <summary>The problem is the library's, whatever text the request brings.</summary>
    LdMakeQBQuestionRsp OfferBounty(Session from, LdMakeQBQuestionReq request)
    {
        var question = (int)(request.qb_item_id ?? 0);
        if (TowerServer.SgfOf(question) is not { } sgf || request.reward_amount is not { } amount || amount == 0)
            return new() { err_code = Refused };
        var (error, id) = postings.Add(from.Uid, SQT_QUESTION_BANK_T, question, sgf, request.reward_quorum ?? 0, amount);
        return new() { uid = (uint)from.Uid, err_code = error, item_id = id };
    }

    OpenAQBQuestionRsp ListAnswerers(Session from, OpenAQBQuestionReq request)
    {
        var reply = new OpenAQBQuestionRsp { uid = (uint)from.Uid, item_id = request.item_id };
        foreach (var (id, posting, uid, paid, time, _) in postings.AnswersOn(request.item_id ?? 0, request.answer_page_itemnum))
            reply.a_items.Add(new() { id = id, p_id = posting, uid = uid, answer_timestamp = time, player_info = postings.Player(uid), reward_bonus = paid });
        return reply;
    }

    Posting? FindShared(long? kind, long? id) => postings.Find((ShareQuestionType)(kind ?? 0), id);

    RSOpenOneQuestionRsp OpenShared(Session from, RSOpenOneQuestionReq request)
    {
        var posting = FindShared(request.sq_type, request.item_id);
        return new()
        {
            sq_type = request.sq_type,
            item_id = request.item_id,
            rs_user = posting is null ? null : postings.Player(posting.Author),
            item_1 = posting?.Kind == SQT_MAKE_QUESTION_T ? Made(posting) : null,
            item_2 = posting?.Kind == SQT_PHOTOGRAPH_SOLVE_QUESTION_T ? SolutionServer.Asked(posting) : null,
            item_3 = posting?.Kind == SQT_QUESTION_BANK_T ? Listed(posting) : null,
        };
    }

    RSAnswerOneQuestionRsp Answer(Session from, RSAnswerOneQuestionReq request)
    {
        if (FindShared(request.sq_type, request.item_id) is not { } posting
            || ProblemText.Read(ProblemText.Of(request.sgf_data), crops: false) is not { } answer)
            return new() { err_code = Refused };
        if (posting.Kind == SQT_PHOTOGRAPH_SOLVE_QUESTION_T)
            return new() { sq_type = request.sq_type, item_id = request.item_id, err_code = (int?)solutions.Propose(from.Uid, posting, answer) };
        if (!ProblemText.Solves(answer, ProblemText.Read(posting.Sgf)!))
            return new() { err_code = Refused };
        // Who solves a problem of the library wins all bounties on it.
        var answered = posting.Question == 0 ? [posting] : postings.OpenOn(posting.Question).Prepend(posting).DistinctBy(each => each.Id);
        return !towers.KnowsAnswer(from.Uid, posting.Question) && postings.RewardAll(answered, from.Uid) is { } paid
            ? new() { sq_type = request.sq_type, item_id = request.item_id, ranking = posting.Answers + 1, reward_money = paid }
            : new() { err_code = (int)ErrCodeID.ECID_DONT_MULTIPLE_ANSWER };
    }

    string? SharedPage(WebCall call) => FindShared(call.Number("sqtype"), call.Number("Itemid")) is { } posting
        ? new Article("死活题研究", "", "复制这一页的网址，在墨川围棋的首页粘贴（Ctrl+V）即可作答。").Write(call.Language, ExercisePages.Picture(posting.Sgf))
        : null;
}
