using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>What the treasure box held at the end of a field.</summary>
public sealed class GuessNextResultView(UserTreasureBoxOpenNotify box) : AwardView(
    box.box_opened_money is > 0 and var coins ? Award.Coins(coins) with { Picture = TreasureBox.Of(box.treasure_box_type).Picture } : null,
    box.box_award_item_list.ConvertAll(item => Award.Item(
        item.item_id == (int)BoxAwardItemType.ItemOrLenJiFen ? Award.AiPointsPicture : "", item.item_name ?? "", item.item_count ?? 0)))
{
    const double SecondsShown = 3.5;

    public static void Show(UserTreasureBoxOpenNotify box) => AppUIManager.Inst.OpenFGUIByWindow(new GuessNextResultView(box)
    {
        AutoCloseSeconds = SecondsShown,
        IsSilent = true,
    });

    protected override void Bind(Template root)
    {
        base.Bind(root);
        var note = StrUtil.GetStr("答对{0}/{1}道题", box.field_win_num ?? 0, box.field_round_num ?? 0);
        if (box.has_box_buff == true)
            note += "\n" + StrUtil.GetStr(
                "{0}加成：{1}%", StrUtil.GetStr(TreasureBox.Of(box.treasure_box_type).Streak), TreasureBox.Percent(box.box_buff_percent));
        ShowNote(note);
        GuessNextHandController.PlaySound(GameResPath.CollectMoney);
    }
}
