namespace Mochuan.Client.Features.Share;

/// <summary>What the new year's event posts in the hall: a greeting and an invitation, as they are written.</summary>
static class NewYearGreetings
{
    static readonly string[] FirstSentence =
    [
        "一马当先 旗开得胜。", "马年大吉行大运，一马当先迎春来。", "锦马报春晓，手谈觅真知。", "愿君策马入锦绣，跃马扬鞭迎朝阳。",
        "乘马追风去，带奖满载归。", "跃马扬鞭去，乘风踏浪来。", "马蹄碎积雪，春意满枝头。", "马蹄声声碎，福气点点归。",
        "纵马山河远，棋行天地宽。", "倚马才千丈，迎春酒百杯。", "万马奔腾辞旧岁，五福临门贺新春。", "一马当先传好运，万事如意步青云。",
        "金马衔财迎富贵，瑞雪兆丰贺太平。", "策马扬鞭奔坦途，欢歌笑语入华年。", "马跃平原开壮志，龙腾盛世展雄才。", "金马送祥瑞，福气满乾坤。",
        "天马行空志，春风得意心。", "跃马争春千里秀，扬帆破浪万重山。",
    ];

    static readonly string[] SecondSentence =
    [
        "参与答题，领取奖励！", "参与马年诘棋，瓜分豪华奖池！", "答题领奖，共享好运！", "现在答题，集福领奖！", "答对题目，抽取大奖！",
        "我已答题并领奖，快来瓜分奖池！", "这题我先答对了，看你的了！", "邀您参与答题领奖活动！", "春节答题领奖已开启，点击参与！",
    ];

    public static string Pick(Random chance) => $"{FirstSentence[chance.Next(FirstSentence.Length)]} {SecondSentence[chance.Next(SecondSentence.Length)]}";
}
