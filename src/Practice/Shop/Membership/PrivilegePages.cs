using Mochuan.Practice.Ai;
using Mochuan.Practice.Chat;
using Mochuan.Practice.Problems;
using Mochuan.Practice.Tasks;

namespace Mochuan.Practice.Shop;

/// <summary>Tells what each membership gives. The figures come from the servers that keep the promises.</summary>
sealed class PrivilegePages(PracticeContext practice)
{
    static readonly Value Yes = new("已包含"), No = new("无"), Unlimited = new("不限次");

    readonly Privilege[] privileges =
    [
        new("AI陪练", "AiCoach/dog-lead", Daily(AiServer.GamesADay), Unlimited, Unlimited, Unlimited),
        new("死活题闯关", "Lad/level-3", Daily(Allowance.Challenges(practice).PerDay), Unlimited, Unlimited, Unlimited),
        new("查看答案", "CommonRes/goods-record-card", Daily(Allowance.Answers(practice).PerDay), Unlimited, Unlimited, Unlimited),
        new("局势分析", "CommonRes/goods-ai-points", EachGame(AnalysisServer.Judgements), EachGame(AnalysisServer.MemberJudgements),
            EachGame(AnalysisServer.MemberJudgements), EachGame(AnalysisServer.PlatinumJudgements)),
        new("积分兑换", "CommonRes/goods-coins", Coins(PointExchange.Price), Coins(PointExchange.MemberPrice),
            Coins(PointExchange.MemberPrice), Coins(PointExchange.PlatinumPrice)) { Help = "兑换1个澄弈积分所需的墨币" },
        new("钻石消费", "CommonRes/goods-diamonds-2", No, No, new("9折"), new("8折")) { Help = "购买会员不打折" },
        new("任务墨币", "CommonRes/goods-coin", No, No, Times(TaskServer.GoldMultiple), Times(TaskServer.PlatinumMultiple)),
        new("发财树墨币", "Task/peach-tree-ripe", No, No, Times(MoneyTree.GoldMultiple), Times(MoneyTree.PlatinumMultiple)),
        new("魔法表情", "GoGame/MagicFace3", No, No, Daily(MagicEmojiServer.FreeForGold), Daily(MagicEmojiServer.FreeForPlatinum)),
        new("私信", "Chat/emoji-smile", Daily(PrivateChatServer.DailyMessages), Daily(PrivateChatServer.DailyMessages),
            Daily(PrivateChatServer.MembersDailyMessages), Daily(PrivateChatServer.MembersDailyMessages)),
        new("会员皮肤", "CommonRes/goods-gift", No, Yes, Yes, Yes),
        new("自定义头像", "CommonRes/avatar_1", No, No, Yes, Yes),
        new("会员头像框", "CommonRes/member-gold", No, No, Yes, Yes),
    ];

    public static void AddTo(PracticeContext practice)
    {
        var pages = new PrivilegePages(practice);
        practice.Web.Add("/cgi/FetchMemberPrivilegesCompare", call => pages.Comparison(call.Language));
        practice.Web.Add("/cgi/FetchMemberPrivileges", call => pages.Lists(call.Language));
    }

    static Value Daily(int times) => new("每日{0}次", times);

    static Value EachGame(int times) => new("每局{0}次", times);

    static Value Times(int multiple) => new("×{0}", multiple);

    static Value Coins(int coins) => new("{0}墨币", coins);

    static JsonArray ListOf<T>(IEnumerable<T> items, Func<T, JsonNode> write) => [.. items.Select(write)];

    /// <summary>What the tier has more than everybody.</summary>
    IEnumerable<Privilege> Of(VipTier tier) => privileges.Where(privilege => privilege.For(tier) != privilege.Everybody);

    JsonObject Comparison(UserLanguage language) => new()
    {
        ["result"] = 0,
        // Above a table of all that the tier has.
        ["privilege_count_desc"] = ListOf(VipTier.Tabs.Prepend(VipTier.None), tier => tier == VipTier.None
            ? "" : language.Translate("{0}尊享{1}项权益", language.Translate(tier.Title), privileges.Count(privilege => privilege.For(tier) != No))),
        ["privilege_compare"] = ListOf(privileges, privilege => new JsonObject
        {
            ["privilege_name"] = language.Translate(privilege.Name),
            ["privilege_detail"] = ListOf(VipTier.Ladder, tier => new JsonObject
            {
                ["privilege_type"] = tier.Type,
                ["desc"] = privilege.For(tier) == No ? "" : privilege.For(tier).Write(language),
                ["click_desc"] = privilege.For(tier) == privilege.Everybody ? "" : language.Translate(privilege.Help),
                ["check_mark"] = privilege.For(tier) == Yes,
            }),
        }),
    };

    JsonObject Lists(UserLanguage language) => new()
    {
        ["result"] = 0,
        ["member_privileges"] = ListOf(VipTier.Tabs, tier => new JsonObject
        {
            ["member_type"] = tier.Type,
            ["privileges"] = ListOf(Of(tier), privilege => new JsonObject
            {
                ["name"] = language.Translate(privilege.Name),
                ["desc"] = privilege.For(tier).Write(language) + (privilege.Help.Length > 0 ? language.Translate("·") + language.Translate(privilege.Help) : ""),
                ["icon"] = "ui://" + privilege.Picture,
            }),
        }),
    };

    sealed record Value(string Text, int Figure = 0)
    {
        public string Write(UserLanguage language) => language.Translate(Text, Figure);
    }

    sealed record Privilege(string Name, string Picture, Value Everybody, Value Study, Value Gold, Value Platinum)
    {
        public string Help { get; init; } = "";

        public Value For(VipTier tier) => new[] { Everybody, Gold, Platinum, Study }[tier.Type];
    }
}
