using proto.game_skill;

namespace Mochuan.Client.Features.Lad;

/// <summary>One of the four kinds of skill card.</summary>
/// <param name="Content">The tip on the card in a battle.</param>
/// <param name="Description">What its winner is told.</param>
public sealed record SkillCardInfo(EnSkillType Type, string Picture, string Title, string Content, string Description)
{
    public static readonly SkillCardInfo[] All =
    [
        new(EnSkillType.EST_FengHuangNiePan, "ui://AiCoach/skill-again", "凤凰涅槃", "重新答本题", "使用后可重新答题"),
        new(EnSkillType.EST_QiShenFuTi, "ui://AiCoach/skill-hint", "棋神附体", "系统提示第一步", "使用后系统提示第一步"),
        new(EnSkillType.EST_YiHuaJieMu, "ui://AiCoach/skill-swap", "移花接木", "换一道相同难度的题", "使用后可更换一道难度相同的题目"),
        new(EnSkillType.EST_DouZhuanXingYi, "ui://AiCoach/skill-time", "斗转星移", "恢复本题初始时间", "使用后恢复本题初始时间"),
    ];

    public static SkillCardInfo? Of(EnSkillType type) => Array.Find(All, card => card.Type == type);
}
