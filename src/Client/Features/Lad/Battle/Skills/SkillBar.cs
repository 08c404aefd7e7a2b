namespace Mochuan.Client.Features.Lad;

/// <summary>The four cards at the foot of the battle screen.</summary>
sealed class SkillBar(ItemsControl list, QuestionGaming gaming) : Component
{
    const double SecondsBetweenCards = 1;

    bool canUseSkill = true;

    public void InitSkillState()
    {
        var cards = SkillCardInfo.All.Select(card => (Card: card, IsOn: gaming.CanUse(card.Type), Count: SkillManagerData.Inst.GetLeftNum(card.Type)));
        list.ShowRows(cards, "ui://Ladquestion/SkillItem", (place, entry) =>
        {
            place.Child<Picture>("picture").Address = entry.Card.Picture;
            place.Say("name", StrUtil.GetStr(entry.Card.Title));
            place.Child<Badge>("leftNum").Count = entry.Count;
            place.Child<Button>("skill").IsEnabled = entry.IsOn;
            place.Pages("SkillState").Page = entry.IsOn ? 0 : 1;
            ToolTip.SetTip(place.Child<Button>("skill"), StrUtil.GetStr(entry.Card.Content));
            place.OnClick("skill", () => Use(entry.Card));
        });
    }

    protected override void OnCreated() => this.Listen(eEventType.ZADARUV_QUESTION_GAMING_INIT_SKILLBTNSTATE, _ => InitSkillState());

    void Use(SkillCardInfo card)
    {
        if (!canUseSkill || !gaming.CanUse(card.Type))
            return;
        canUseSkill = false;
        Delay(SecondsBetweenCards, () => canUseSkill = true);
        ZadaruvQustionGameSvrCommand.UseSkillRequest(card.Type);
    }
}
