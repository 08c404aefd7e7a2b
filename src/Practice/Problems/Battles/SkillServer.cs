using proto.game_skill;
using proto.system_notice;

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

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("battle cards", "CREATE TABLE cards_in_battles (uid INTEGER, card INTEGER)");
        practice.Database.Transact(() => GiveBack(practice));
        practice.Gateway.Server(Servers.SVR_TYPE_GAME_SKILL).On(EnSkillMsgID.MTID_FETCH_ALL_SKILL_CARD, from =>
        {
            var reply = new FetchAllSkillCardResponse { result = 0 };
            reply.card.AddRange(Owned(practice, from.Uid));
            reply.define.AddRange(Kinds.Select(kind =>
                new SkillDefine { skill_type = (int)kind.Type, skill_name = practice.Translate(from.Uid, kind.Name), limit = UsesPerBattle }));
            return reply;
        });
    }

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

    public static bool TrySpend(PracticeContext practice, long uid, EnSkillType type)
    {
        if (!practice.Wallet.TryTake(uid, Card(type), 1, Reason))
            return false;
        practice.Database.Run($"INSERT INTO cards_in_battles VALUES ({uid}, {type})");
        return true;
    }

    /// <summary>The user's battle is over, or he has left it: what he has played is gone.</summary>
    public static void Settle(PracticeContext practice, long uid) => practice.Database.Run($"DELETE FROM cards_in_battles WHERE uid = {uid}");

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

    /// <summary>Battles do not outlive the service: one that was not over is void.</summary>
    static void GiveBack(PracticeContext practice)
    {
        var played = practice.Database.Query($"SELECT * FROM cards_in_battles", row => (Uid: row.Long("uid"), Type: (EnSkillType)row.Int("card")));
        foreach (var (uid, cards) in played.GroupBy(card => card.Uid, card => card.Type).Select(each => (each.Key, each.ToList())))
        {
            cards.ForEach(type => practice.Wallet.Give(uid, Card(type), 1, Reason));
            practice.Notices.Send(uid, SystemNoticeType.NOTICE, "系统通知", "您的死活对战已中断，用过的{0}张卡片已退回。", cards.Count);
        }
        practice.Database.Run($"DELETE FROM cards_in_battles");
    }

    static Asset Card(EnSkillType type) => new($"skill card {type:D}");
}
