/*
 * Keeps the user's AI points and task list current and claims rewards for them. RegisterView
 * attaches the panel and sends the first requests; answers pass through Take, which updates the
 * model and OrlenData and then redraws the panel. Claims and shares go through Ask, which turns
 * reply codes into messages, and afterwards the list is refreshed. The model belongs to the
 * session, so a panel opened later can show the last list at once.
 */
using LegacyQivwq;
using proto;
using static proto.TaskErrorCode;

namespace Mochuan.Client.Features.Ai;

/// <summary>Asks for the AI points and their tasks, and claims the rewards.</summary>
public sealed class NewOrlenScoreController : SessionSingleton<NewOrlenScoreController>
{
    const double SecondsAfterShare = 2;

    static readonly Dictionary<TaskErrorCode, string> ErrorTexts = new()
    {
        [USER_SUCCEED] = "澄弈积分领取成功!",
        [USER_SCORE_MAX] = "您的积分已达上限，无法继续领取",
        [USER_DONOT_SELF] = "不能填写自己作为邀请人",
        [USER_FULLED_INVITER] = "您已经填写了邀请人",
        [USER_WEEKLY_MAXTIMES] = "您的澄弈积分兑换次数本周已到达上限",
        [USER_JIFENLACK] = "您的澄弈积分以不足",
        [SYSTEM_ERROR] = "积分系统链接异常,请稍后尝试",
    };

    readonly NewOrlenScoreModel model = new();
    readonly Held<NewOrlenScorePanel> view = new();
    /// <summary>
    /// Shared by the single claim and the claim of everything, so that a second tap does nothing
    /// while either is under way.
    /// </summary>
    bool isClaiming;

    static byte[] Ciphertext => CorvinCommon.Inst.PCLoginCiphertext;

    public NewOrlenScoreModel GetModel() => model;

    public void RegisterView(NewOrlenScorePanel panel)
    {
        view.Value = panel;
        RequestAll();
        GetOrlenConfig();
    }

    /// <summary>The user's points and tasks. The panels of a review ask for the points too.</summary>
    public static Question<JiFenQueryResp> AskPoints(Component owner, int outOfTime = ChannelMgr.OutOfTime) =>
        LegacyTCPService.Inst.Ask<JiFenQueryReq, JiFenQueryResp>(owner, MsgTypeID.MTID_CS_JIFEN_QUERY, MsgTypeID.MTID_SC_JIFEN_QUERY, Query(), outOfTime);

    public void RequestAll() => RequestAll(ChannelMgr.OutOfTime);

    /// <summary>
    /// A failure reaches only the panel, which keeps an earlier list if it has one.
    /// </summary>
    public async void RequestAll(int outOfTime)
    {
        if (await AskPoints(this, outOfTime).Quietly() is { Reply: { } reply })
            Take(reply);
        else
            view.Value?.ShowNoAnswer();
    }

    public async void GetScoreByType(int type)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        var request = new FetchScoreReq { uid = Uid, type = type, clienttype = CorvinCommon.GetClientType, ciphertext = Ciphertext };
        var answer = await Ask<FetchScoreReq, FetchScoreResp>(MsgTypeID.MTID_CS_FETCHSCORE, MsgTypeID.MTID_SC_FETCHSCORE, request);
        isClaiming = false;
        // Without a reply or an item the gain is null, and TellGain stays silent.
        TellGain(answer.Reply?.item?.addedscore);
        // Also without an answer: the reward may have been paid all the same.
        RequestAll(ChannelMgr.OutOfTimeInAll);
    }

    public async void OneKeyTakeAllScoreReq()
    {
        if (isClaiming)
            return;
        // A list that hasn't arrived makes the expression null, which also counts as nothing to
        // claim.
        if (model.taskList?.Any(task => task.canfetchtimes >= 1) != true)
        {
            Tips.Show(StrUtil.GetStr("暂无更多澄弈积分可供领取!"));
            return;
        }
        isClaiming = true;
        var answer = await Ask<JiFenQueryReq, JiFenQueryResp>(MsgTypeID.MTID_CS_FETCHSALLSCORE_REQ, MsgTypeID.MTID_CS_FETCHSALLSCORE_RESP, Query());
        isClaiming = false;
        if (answer.Reply is { } reply)
        {
            // The gain is the new total less the stored one, so it must be worked out before Take
            // stores the new total. With 120 stored and 150 in the reply, it tells 30.
            TellGain(reply.curscore - OrlenData.Inst.orlenScore);
            Take(reply);
        }
        else
            RequestAll(ChannelMgr.OutOfTimeInAll);
    }

    /// <summary>Something has been shared, which earns points.</summary>
    public void GoShare() => Delay(SecondsAfterShare, async () =>
    {
        var request = new GoShareReq { uid = Uid, type = (int)OrlenTaskType.Share };
        // Only code 0 leads to a refresh of the tasks.
        if (await Ask<GoShareReq, GoShareResp>(MsgTypeID.MTID_CS_GOSHAREREQ, MsgTypeID.MTID_SC_GOSHAREREQ, request) is { Code: 0 })
            RequestAll();
    });

    async void GetOrlenConfig()
    {
        var request = new TaskConfigReq { uid = Uid, ciphertext = Ciphertext };
        // Without an answer the model keeps its earlier rules, at first an empty list. The order
        // here is the order in which the paragraphs are handed to the help tip.
        if (await Ask<TaskConfigReq, TaskConfigResp>(MsgTypeID.MTID_CS_TASKCONFIG, MsgTypeID.MTID_SC_TASKCONFIG, request) is { Reply: { } rules })
            model.taskExplain = [rules.jifen, rules.zige, rules.essence, rules.replay];
    }

    void Take(JiFenQueryResp reply)
    {
        // List and score are stored before UpdateUI, because the panel reads them from there and
        // gets nothing passed in.
        model.taskList = reply.items;
        OrlenData.Inst.SetScore(reply.curscore);
        view.Value?.UpdateUI();
    }

    static void TellGain(int? points)
    {
        // Null, 0 and negative gains all fail this test and show nothing.
        if (points > 0)
            Tips.Show(StrUtil.GetStr("恭喜获得澄弈积分x") + points);
    }

    static JiFenQueryReq Query() =>
        new() { uid = Uid, clienttype = CorvinCommon.GetClientType, ciphertext = Ciphertext, version = UtilityTools.CurVersion };

    /// <summary>
    /// Codes without an entry in ErrorTexts get a general text that includes the number. AskPoints
    /// doesn't pass through here, so its replies don't use these texts.
    /// </summary>
    Question<TReply> Ask<T, TReply>(MsgTypeID id, MsgTypeID replyId, T request) where T : class, IExtensible where TReply : class, IReply =>
        LegacyTCPService.Inst.Ask<T, TReply>(this, id, replyId, request).Saying(reply => ErrorTexts.TryGetValue((TaskErrorCode)reply.Code, out var text)
            ? StrUtil.GetStr(text)
            : StrUtil.GetStr("澄弈积分系统链接异常, 请稍后再试:{0}", reply.Code));
}
