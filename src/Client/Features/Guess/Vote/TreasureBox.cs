using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Guess;

/// <summary>A level of the box that collects a field's winnings. Right answers in a row raise it.</summary>
public sealed record TreasureBox(string Name, int Image, int Wins, string Streak)
{
    /// <summary>The two highest levels share a name.</summary>
    static readonly TreasureBox[] Levels =
        [new("银宝箱", 1, 3, ""), new("金宝箱", 2, 3, "三连胜"), new("钻石宝箱", 3, 4, "四连胜"), new("钻石宝箱", 3, 5, "五连胜")];

    public string Picture => $"ui://CommonRes/GuessNext{Image}";

    public static TreasureBox Of(int? type) => Levels.ElementAtOrDefault(type ?? 0) ?? Levels[0];

    public static string Percent(float? bonus) => (bonus ?? 0).ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>The chat line that tells of somebody's rise to this level.</summary>
    public ChatInfo Congratulation(string nickname, int wins, float? bonus) => new()
    {
        iType = ChatInfo.Type.TreasureBox,
        m_chatPlayerInfo = new() { szNick = StrUtil.GetStr("系统消息") },
        msg_content = $"[color=brass]{StrUtil.GetStr(
            "恭喜{0}连续答对 {1} 题升级为{2}，获得{3}%奖励加成", RichText.Escape(nickname), wins, $"{StrUtil.GetStr(Name)}[img]{Picture}[/img]", Percent(bonus))}[/color]",
    };
}
