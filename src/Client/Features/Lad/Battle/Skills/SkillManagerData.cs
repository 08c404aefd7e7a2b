using proto.game_ldvs;
using proto.game_skill;

namespace Mochuan.Client.Features.Lad;

/// <summary>How many skill cards the user has, and which of them the room allows now.</summary>
public sealed class SkillManagerData : SessionSingleton<SkillManagerData>
{
    readonly Dictionary<int, int> leftNumDic = [];
    readonly Dictionary<int, bool> isCanUseDic = [];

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
