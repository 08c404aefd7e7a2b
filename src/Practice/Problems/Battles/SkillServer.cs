using proto.game_skill;

namespace Mochuan.Practice.Problems;

/// <summary>The skill cards that users own: a few to begin with, and one for every battle won.</summary>
static class SkillServer
{
    public const int UsesPerBattle = 2;

    const int CardsAtFirst = 2;
    const string Reason = "死活对战", Welcomed = "battles.welcomed";

    static readonly (EnSkillType Type, string Name)[] Kinds =
    [
        (EnSkillType.EST_FengHuangNiePan, "凤凰涅槃"),
        (EnSkillType.EST_QiShenFuTi, "棋神附体"),
        (EnSkillType.EST_YiHuaJieMu, "移花接木"),
        (EnSkillType.EST_DouZhuanXingYi, "斗转星移"),
    ];

    public static void AddTo(PracticeContext practice) =>
        practice.Gateway.Server(Servers.SVR_TYPE_GAME_SKILL).On(EnSkillMsgID.MTID_FETCH_ALL_SKILL_CARD, from =>
        {
            var reply = new FetchAllSkillCardResponse { result = 0 };
            reply.card.AddRange(Owned(practice, from.Uid));
            reply.define.AddRange(Kinds.Select(kind =>
                new SkillDefine { skill_type = (int)kind.Type, skill_name = practice.Translate(from.Uid, kind.Name), limit = UsesPerBattle }));
            return reply;
        });

    /// <summary>The first look at the cards hands out those to begin with.</summary>
    public static List<SkillCard> Owned(PracticeContext practice, long uid)
    {
        if (practice.Counters.Total(uid, Welcomed) == 0)
        {
            practice.Counters.Add(uid, Welcomed);
            foreach (var kind in Kinds)
                practice.Wallet.Give(uid, Card(kind.Type), CardsAtFirst, Reason);
        }
        return [.. Kinds.Select(kind => new SkillCard { skill_type = (int)kind.Type, skill_count = (int)practice.Wallet.Balance(uid, Card(kind.Type)) })];
    }

    public static bool TrySpend(PracticeContext practice, long uid, EnSkillType type) => practice.Wallet.TryTake(uid, Card(type), 1, Reason);

    public static void Award(PracticeContext practice, long uid)
    {
        var type = Kinds[practice.Chance.Next(Kinds.Length)].Type;
        practice.Wallet.Give(uid, Card(type), 1, Reason);
        practice.Gateway.Server(Servers.SVR_TYPE_GAME_SKILL).Push(uid, EnSkillMsgID.MTID_SKILL_CARD_NOTIFY, new SkillCardNotify
        {
            uid = uid,
            skill_type = (int)type,
            change_skill_count = 1,
            new_skill_count = (int)practice.Wallet.Balance(uid, Card(type)),
            reason = (int)EnAddSkillReason.EASR_LDVS_TASK_FINISH,
        });
    }

    static Asset Card(EnSkillType type) => new($"skill card {type:D}");
}
