using proto.game_ldvs;
using proto.game_skill;

namespace Mochuan.Practice.Problems;

/// <summary>What the skill cards do.</summary>
sealed partial class Battle
{
    /// <summary>False, with nothing spent, when the card cannot be played on that problem now.</summary>
    public bool TryPlay(Contestant player, EnSkillType card, int? index)
    {
        var takesBack = card == EnSkillType.EST_FengHuangNiePan && index == player.Index - 1
            && player.Answers is [.., AnswerResultType.E_ART_WRONG] && (player.Rest > 0 || player.Pause > 0);
        var isCurrent = player.IsAnswering && index == player.Index;
        if (IsOver || !(takesBack || isCurrent) || !MayPlay(player, card) || !SkillServer.TrySpend(practice, player.Uid, card))
            return false;

        player.CardsUsed.Add(card);
        practice.Database.IfUndone(() => player.CardsUsed.Remove(card));
        (player.Rest, player.Pause) = (0, SecondsShown);
        if (takesBack)
        {
            player.Answers.RemoveAt(player.Index - 1);
            practice.Database.IfUndone(() => player.Answers.Add(AnswerResultType.E_ART_WRONG));
            TellProgress(player);
        }
        if (card == EnSkillType.EST_YiHuaJieMu)
        {
            var before = player.Problems[player.Index];
            practice.Database.IfUndone(() => player.Problems[player.Index] = before);
            var others = ProblemLibrary.Of(before.Level).Except(player.Problems).ToList();
            player.Problems[player.Index] = others[practice.Chance.Next(others.Count)];
        }
        if (takesBack || card is EnSkillType.EST_YiHuaJieMu or EnSkillType.EST_DouZhuanXingYi)
            StartClock(player);

        var notice = new GameSkillStatusNotify { room_key = Key };
        notice.card.AddRange(Cards(player));
        server.Push(player.Uid, LDVSGameMessageID.LDVS_SKILL_STATUS_NOTIFY, notice);
        return true;
    }

    static bool MayPlay(Contestant player, EnSkillType card) => player.CardsUsed.Count(used => used == card) < SkillServer.UsesPerBattle;

    List<RoomSkillCard> Cards(Contestant player) => SkillServer.Owned(practice, player.Uid).ConvertAll(card => new RoomSkillCard
    {
        skill_type = card.skill_type,
        skill_count = card.skill_count,
        is_valid_count = card.skill_count > 0 && MayPlay(player, (EnSkillType)card.skill_type!),
    });
}
