using lucky_box_svr;
using Mochuan.Client.Features.Guess;

namespace Mochuan.Client.Features.Live;

/// <summary>The big awards of a draw, and what the user got.</summary>
public sealed class ChosenPrizeRankView(IReadOnlyList<LuckyBoxBigAward> bigAwards, UserLuckyBoxAward? own) : FGUIWindowBaseView
{
    const int WinnersShown = 5;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://LotterySupport/ChosenPrizeRank";

    protected override void Bind(Template root)
    {
        root.OnClick("close", Close);
        var winners = bigAwards.Take(WinnersShown).Select((award, index) => new LuckyBoxRow(
            $"{index + 1}",
            UserInfoHelp.GetReadableName(award.nickname ?? "", award.englishname ?? ""),
            GuessData.getwan(award.award_money ?? 0),
            award.uid == UserInfoData.Inst.Self.uid));
        root.Child<ItemsControl>("winners").ShowRows(winners.ToList(), LuckyBoxRow.Address, LuckyBoxRow.Show);
        root.Say("myalward", string.Join('\n', own?.award_list.Select(award => award.award_desc) ?? []));
        root.SetGObjectVisble("ownGroup", own?.award_list.Count > 0);
    }
}
