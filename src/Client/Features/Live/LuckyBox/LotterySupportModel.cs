using lucky_box_svr;
using Mochuan.Client.Features.Guess;

namespace Mochuan.Client.Features.Live;

/// <summary>The round of lucky boxes that runs, and the awards of the last draw.</summary>
public sealed class LotterySupportModel
{
    readonly Dictionary<long, LuckyBoxRankItem> rankDic = [];

    public LuckyBoxRoundInfo Round { get; private set; } = new();

    public PlayerUsedLuckyBox Own { get; private set; } = new();

    public UserLuckyBoxAward? myAward { get; set; }

    public List<LuckyBoxBigAward> awardList { get; set; } = [];

    /// <summary>Who has opened the most boxes comes first.</summary>
    public IEnumerable<LuckyBoxRankItem> lucky_box_rank_list => rankDic.Values.OrderByDescending(user => user.box_num);

    /// <summary>How many boxes the user can still open in this round.</summary>
    public int Openable => OpenableOf(Own.left_box_num ?? 0);

    public string PoolText => StrUtil.GetStr("天选福袋{0}墨币", GuessData.getwan(Round.total_money ?? 0));

    public string BestShareText => StrUtil.GetStr("发声援，领福袋，最高可得{0}%", Round.max_big_award_percent ?? 0);

    public int OpenableOf(long boxes) => (int)Math.Clamp(Math.Min(boxes, (Round.max_used_box_num ?? 0) - (Own.used_box_num ?? 0)), 0, int.MaxValue);

    /// <summary>What is missing stays as it was.</summary>
    public void SetInfo(PlayerUsedLuckyBox? own, LuckyBoxRoundInfo? round)
    {
        Own = own ?? Own;
        if (round is null)
            return;
        Round = round;
        rankDic.Clear();
        SetCurrentSupportRankInfo(round.lucky_box_rank_list);
    }

    public void SetCurrentSupportRankInfo(List<LuckyBoxRankItem> users) => users.ForEach(user => rankDic[user.uid ?? 0] = user);
}
