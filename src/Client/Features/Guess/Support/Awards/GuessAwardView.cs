namespace Mochuan.Client.Features.Guess;

/// <summary>What the supports in the watched room have won.</summary>
public sealed class GuessAwardView(long won, long staked, long rank) : AwardView(Award.Coins(won), [])
{
    public const double SecondsShown = 3.5;
    const int LastRank = 99;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        ShowNote(StrUtil.GetStr("支持: {0}墨币", GuessData.getwan(staked)) + "\n"
            + StrUtil.GetStr("本次支持排名:{0}", rank > LastRank ? $"{LastRank}+" : $"{rank}"));
        Delay(SecondsShown, Expire);
    }
}
