using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Lad;

/// <summary>Shares problems and challenges as links.</summary>
static class LadSharing
{
    static readonly string[] Slogans =
    [
        " 神之一手在哪里？", "你的一小步，解出题目的一大步。", " 难者不会，会者不难。", " 英雄不问段位，就看谁能做对。",
        " 新手还在聊棋，老手已在做题。", " 做题棋力涨，一直做题一直涨。", "   我爱做题，做题使我跃棋。", " 你们尽管做，要是做对算我输。",
        "我怀疑你做不对这道题，但我没有证据。", "早做题，早受益；我对了，你随意。", "跃棋要趁早，做题不可少。", "题海无涯，早做完早上岸。",
    ];

    public static void ShareProblem(Exercises problem, long time, bool forAnswer, Action shared)
    {
        if (ShareView.RefusesGuest())
            return;
        ShareView.ShowLink(
            StrUtil.GetStr("{0}{1}{2}题", problem.LevelDesc, problem.KnowledgeDesc, problem.Eid),
            title: "",
            StrUtil.GetStr(Slogans[World.Current.Chance.Next(Slogans.Length)]),
            ShareManager.Link(GameUrlConfigManager.Inst.H5ShareLad, problem.Eid, Uid, time, problem.LevelDesc, problem.KnowledgeDesc),
            new(forAnswer ? ShareViewSourceType.LadIsAnswer : ShareViewSourceType.Lad, _ => shared()));
    }

    public static void ShareChallenge(ChallengeResult challenge, SharePlatform platform)
    {
        ExercisesCommand.GetShareChallengeRequest(challenge.time_s);
        var text = challenge.success
            ? StrUtil.GetStr("我在死活闯关已通关{0}难度，用时{1}，快来挑战我", challenge.level, challenge.time)
            : StrUtil.GetStr("{0}难度等你来战", challenge.level);
        var link = ShareManager.Link(GameUrlConfigManager.Inst.H5ShareLadChallenge, Uid, challenge.time_s, (int)platform);
        if (platform == SharePlatform.CHAT)
            Chat.SystemNotifyCommand.SendNoticeToLobbyRequest(proto.system_notice.NoticeLobbyType.NoticeLobbyTypeExerChallenge, text, link);
        else
            ShareManager.ShareWithUrl(platform, StrUtil.GetStr("死活题闯关"), text, link).Forget();
    }
}
