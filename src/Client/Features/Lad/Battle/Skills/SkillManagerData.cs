using proto.game_ldvs;
using proto.game_skill;

namespace Mochuan.Client.Features.Lad;

/// <summary>How many skill cards the user has, and which of them the room allows now.</summary>
public sealed class SkillManagerData : SessionSingleton<SkillManagerData>
{
    readonly Dictionary<int, int> leftNumDic = [];
    readonly Dictionary<int, bool> isCanUseDic = [];

    /// <summary>The kinds of card as the skill server names them.</summary>
    public List<SkillDefine> skillInfoDetails { get; set; } = [];

    public SkillDefine? GetSkillInfo(EnSkillType card) => skillInfoDetails.Find(kind => kind.skill_type == (int)card);

    public int GetLeftNum(EnSkillType card) => leftNumDic.GetValueOrDefault((int)card);

    public bool GetIsCanUse(EnSkillType card) => isCanUseDic.GetValueOrDefault((int)card);

    public void SetSkillLeftState(int? type, int? count) => leftNumDic[type ?? 0] = count ?? 0;

    public void SetSkillCurGameState(IEnumerable<RoomSkillCard> cards)
    {
        foreach (var card in cards)
        {
            isCanUseDic[card.skill_type ?? 0] = card.is_valid_count == true;
            SetSkillLeftState(card.skill_type, card.skill_count);
        }
    }
}
