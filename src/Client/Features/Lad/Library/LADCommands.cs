using proto;
using static proto.LdqsMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>The requests to the question server. A reply has the id after its request's.</summary>
public static partial class LADCommands
{
    public const int ProblemsPerPage = 12, EntriesPerPage = 15;

    const int YPAccount = 2;
    const double QuickSeconds = .4;

    static readonly Dictionary<int, string> Refusals = new()
    {
        [LibraryTerms.TooFewCoins] = "墨币不足",
        [(int)ErrCodeID.ECID_PS_PEOPLE_UPPER_LIMIT] = "解答的人数已满",
        [(int)ErrCodeID.ECID_DONT_MULTIPLE_ANSWER] = "每人只能解答一次，不能解答自己的题",
        [(int)ErrCodeID.ECID_REWARDED_THE_ANSWERER] = "已答谢",
    };

    public static Question<EnterQuesLibResp> EnterQuesLib(Component owner) => Ask<EnterQuesLib, EnterQuesLibResp>(owner, MID_CS_ENTER_EXAM_LIB, new());

    /// <summary>This request carries the access token: it must never be logged.</summary>
    public static Question<FetchResp> FetchRequestReq(Component owner, int num, int grade) => Ask<FetchRequest, FetchResp>(owner, MID_CS_FETCH_EXAM_LIST, new()
    {
        ques_id = num,
        count = ProblemsPerPage,
        grade = grade,
        appid = ServiceSettings.Inst.Key(CorvinCommon.PlatformInfo.AccountType == YPAccount ? "ypClient" : "parloWebApp"),
        openid = CorvinCommon.PlatformInfo.OpenId,
        access_token = CorvinCommon.PlatformInfo.accessToken,
    });

    public static void BeginAnswerReq(int ques_id) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)MID_CS_BEGIN_ANSWER_NOTIFY, new BeginAnswer { ques_id = ques_id }, ServerType.SVR_TYPE_LD_SVR, outOfTime: ChannelMgr.Unanswered);

    public static Question<Submitanswerresp> SubmitAnswerReq(Component owner, int ques_id, int star) =>
        Ask<Submitanswer, Submitanswerresp>(owner, MID_CS_SUBMIT_ANSWER, new() { ques_id = ques_id, stars = star, grade = Self.dan });

    public static Question<UpdownquesResp> UpdownQuesReq(Component owner, int ques_id, int direction) =>
        AskToOpen<UpdownquesReq, UpdownquesResp>(owner, MID_CS_UPDOWN_EXAM, new() { ques_id = ques_id, direction = direction });

    public static Question<SeeAnswerResp> SeeAnswerReq(Component owner, int ques_id) =>
        AskBusy<SeeAnswerRequest, SeeAnswerResp>(owner, MID_CS_SEE_ANSWER, new() { ques_id = ques_id });

    public static Question<LdMakeAQuestionRsp> LdMakeAQuestionReq(Component owner, LADRoom problem, int reward_quorum, ulong reward_amount) =>
        AskBusy<LdMakeAQuestionReq, LdMakeAQuestionRsp>(owner, MID_CS_MAKE_A_QUESTION, new()
        {
            player_info = Player(memberType: 0, memberEnd: 0, Self.avatar_url),
            sgf_data = ProblemText.Write(problem),
            reward_quorum = reward_quorum,
            reward_amount = reward_amount,
        }, pays: true);

    public static Question<GetMakeQuestionListRsp> GetMakeQuestionListReq(Component owner, int page) =>
        Ask<GetMakeQuestionListReq, GetMakeQuestionListRsp>(
            owner, MID_CS_GET_MAKEQUESTION_LIST, new() { uid = Self.uid, page_cnt = page, page_item_num = EntriesPerPage });

    public static Question<OpenAMakeQuestionRsp> OpenAMakeQuestionReq(Component owner, uint item_id) =>
        AskToOpen<OpenAMakeQuestionReq, OpenAMakeQuestionRsp>(
            owner, MID_CS_OPEN_ONE_MQUESTION, new() { uid = Self.uid, item_id = item_id, answer_page_itemnum = LibraryTerms.AnswersPerPage });

    public static Question<LdMakeAPSQuestionRsp> LdMakeAPSQuestionReq(Component owner, LADRoom problem) =>
        AskBusy<LdMakeAPSQuestionReq, LdMakeAPSQuestionRsp>(owner, MID_CS_MAKE_A_PSQUESTION, new()
        {
            player_info = Player(memberType: 1, memberEnd: 1, avatar: null),
            sgf_data = ProblemText.Write(problem),
        });

    public static Question<GetPSQuestionListRsp> GetPSQuestionListReq(Component owner, int page) =>
        Ask<GetPSQuestionListReq, GetPSQuestionListRsp>(
            owner, MID_CS_GET_PSQUESTION_LIST, new() { uid = Self.uid, page_cnt = page, page_item_num = EntriesPerPage });

    public static Question<OpenAPSQuestionRsp> OpenAPSQuestionReq(Component owner, uint itemid) =>
        AskToOpen<OpenAPSQuestionReq, OpenAPSQuestionRsp>(
            owner, MID_CS_OPEN_ONE_PSQUESTION, new() { uid = Self.uid, item_id = itemid, answer_page_itemnum = LibraryTerms.AnswersPerPage });

    public static Question<PSRewardOneAnswererRsp> PSRewardOneAnswererReq(Component owner, PSQuestionRewardShareAnswerItem answer, long reward_money) =>
        AskBusy<PSRewardOneAnswererReq, PSRewardOneAnswererRsp>(
            owner, MTD_CS_REWARD_ONE_ANSWERER, new() { uid = Self.uid, answerer_uid = answer.uid, answer_item_id = (int?)answer.id, reward_money = reward_money });

    public static Question<LdMakeQBQuestionRsp> LdMakeQBQuestionReq(Component owner, LADRoom problem, uint qb_item_id, int reward_quorum, ulong reward_amount) =>
        AskBusy<LdMakeQBQuestionReq, LdMakeQBQuestionRsp>(owner, MID_CS_MAKE_QB_QUESTION, new()
        {
            player_info = Player(memberType: 1, memberEnd: 2, Self.avatar_url),
            qb_item_id = qb_item_id,
            sgf_data = ProblemText.Write(problem),
            reward_quorum = reward_quorum,
            reward_amount = reward_amount,
        }, pays: true);

    public static Question<OpenAQBQuestionRsp> OpenAQBQuestionReq(Component owner, int item_id) =>
        Ask<OpenAQBQuestionReq, OpenAQBQuestionRsp>(
            owner, MID_CS_OPEN_ONE_QBQUESTION, new() { uid = Self.uid, item_id = (uint)item_id, answer_page_itemnum = LibraryTerms.AnswersPerPage });

    public static Question<RSOpenOneQuestionRsp> RSOpenOneQuestionReq(Component owner, int type, int item_id) =>
        AskToOpen<RSOpenOneQuestionReq, RSOpenOneQuestionRsp>(owner, MTD_CS_RS_OPEN_ONE_QUESTION, new() { sq_type = type, item_id = item_id });

    public static Question<RSAnswerOneQuestionRsp> RSAnswerOneQuestionReq(Component owner, LADRoom problem, int type, int item_id) =>
        AskBusy<RSAnswerOneQuestionReq, RSAnswerOneQuestionRsp>(owner, MTD_CS_RS_ANSWER_ONE_QUESTION, new()
        {
            sq_type = type,
            item_id = item_id,
            sgf_data = Encoding.UTF8.GetBytes(problem.ToAnswerSGF()),
        });

    public static string WhyRefused(int? code) => Refusals.TryGetValue(code ?? 0, out var why) ? StrUtil.GetStr(why) : StrUtil.GetStr("错误码{0}", code);

    static LdPlayerUser Player(int memberType, int memberEnd, string? avatar) => new()
    {
        uid = Self.uid,
        nickname = Self.userName,
        grade = Self.dan,
        client_type = CorvinCommon.GetClientType,
        member_type = memberType,
        member_end_date = memberEnd,
        country = Self.country,
        gender = Self.gender,
        mb_chathead_adr = avatar,
    };

    static Question<TReply> Ask<T, TReply>(Component owner, LdqsMessageID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_LD_SVR, replyId: (int)id + 1).Saying(reply => WhyRefused(reply.Code));

    /// <summary>For what only opens a problem and may be asked twice: a quick answer does not darken the screen.</summary>
    static Question<TReply> AskToOpen<T, TReply>(Component owner, LdqsMessageID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        AskBusy<T, TReply>(owner, id, request, ringAfter: QuickSeconds);

    /// <summary>Under the busy ring, which goes away also when its page has gone.</summary>
    static Question<TReply> AskBusy<T, TReply>(Component owner, LdqsMessageID id, T request, double ringAfter = 0, bool pays = false)
        where T : class, IExtensible where TReply : class, IReply
    {
        return new Question<TReply>(UnderRing().For(owner)).Saying(reply => WhyRefused(reply.Code));

        async Task<Answer<TReply>> UnderRing()
        {
            Ring? ring = null;
            // Not over the page to which he has gone on since.
            var cause = World.Current.Cause;
            var lateRing = ringAfter > 0 ? UserSession.Current.Delay(ringAfter, () => World.Current.RunFor(cause, ShowRing)) : null;
            if (lateRing is null)
                ShowRing();
            var answer = await Ask<T, TReply>(UserSession.Current, id, request).Quietly();
            lateRing?.Stop();
            ring?.End();
            return answer;

            void ShowRing() => ring = Ring.Show(ChannelMgr.OutOfTimeInAll, canBeLeft: !pays);
        }
    }
}
