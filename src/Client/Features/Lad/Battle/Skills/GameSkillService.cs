using proto.game_skill;

namespace Mochuan.Client.Features.Lad;

/// <summary>The client of the server that keeps the users' skill cards.</summary>
public sealed class GameSkillService : SessionSingleton<GameSkillService>
{
    /// <summary>A card won in a battle is announced once its result is on the screen.</summary>
    const double SecondsAfterBattle = 4;

    public static void FetchAllSkillCardRequest() => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)EnSkillMsgID.MTID_FETCH_ALL_SKILL_CARD, new FetchAllSkillCardRequest { uid = UserInfoData.Inst.Self.uid }, ServerType.SVR_TYPE_GAME_SKILL,
        ZadaruvQuestionData.Inst.SvrID);

    public void Process(int result, int msgid, byte[]? bytes)
    {
        var id = (EnSkillMsgID)msgid;
        if (result != 0)
            Log.Error($"{id} result: {result}");
        else if (id == EnSkillMsgID.MTID_FETCH_ALL_SKILL_CARD && NetMessage.DecodeProto<FetchAllSkillCardResponse>(bytes) is { } owned)
        {
            SkillManagerData.Inst.skillInfoDetails = owned.define;
            owned.card.ForEach(card => SkillManagerData.Inst.SetSkillLeftState(card.skill_type, card.skill_count));
        }
        else if (id == EnSkillMsgID.MTID_SKILL_CARD_NOTIFY && NetMessage.DecodeProto<SkillCardNotify>(bytes) is { change_skill_count: > 0 } gift)
            GetSkillGift(gift);
    }

    void GetSkillGift(SkillCardNotify gift)
    {
        SkillManagerData.Inst.SetSkillLeftState(gift.skill_type, gift.new_skill_count);
        var reason = (EnAddSkillReason)(gift.reason ?? 0);
        if (SkillCardInfo.Of((EnSkillType)(gift.skill_type ?? 0)) is not { } card || reason > EnAddSkillReason.EASR_LDVS_FIRST)
            return;
        Delay(reason == EnAddSkillReason.EASR_LDVS_TASK_FINISH ? SecondsAfterBattle : 0, () => Announce(card, gift.change_skill_count ?? 0));
    }

    static void Announce(SkillCardInfo card, int count)
    {
        var title = StringHelper.Either(SkillManagerData.Inst.GetSkillInfo(card.Type)?.skill_name, StrUtil.GetStr(card.Title));
        var award = Award.Item(card.Picture, $"{title}\n{StrUtil.GetStr(card.Description)}", count);
        AppUIManager.Inst.OpenAfterGame(new AwardView(award, []) { Title = StrUtil.GetStr("恭喜获得技能！") });
    }
}
