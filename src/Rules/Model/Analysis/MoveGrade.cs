namespace Mochuan.Rules.Model;

/// <summary>How good a move is.</summary>
public static class MoveGrade
{
    public const int Best = 3, Excellent = 4, Good = 5, Poor = 6, Fault = 7;

    /// <summary>The most that an excellent, a good and a poor move may lose of its player's chances, in percent.</summary>
    public const int ExcellentLoss = 3, GoodLoss = 7, PoorLoss = 15;

    /// <summary>The style of the mark of a played move that has no grade.</summary>
    public const int Ungraded = 8;

    /// <summary>A move that gains more percent than this has surprised the AI, which then gives no grade.</summary>
    public const float Surprise = 2;

    public static IEnumerable<int> All => [Best, Excellent, Good, Poor, Fault];

    /// <summary>The grade of a move that is not the best, by the most that an excellent, a good and a poor one may lose.</summary>
    public static int OfLoss(double loss, double excellent, double good, double poor) =>
        loss <= excellent ? Excellent : loss <= good ? Good : loss <= poor ? Poor : Fault;

    /// <summary>What a strip of mistakes shows of a player: his worst faults. Where there are fewer than three, poor moves fill it up.</summary>
    /// <param name="worstFirst">His moves.</param>
    /// <param name="gradeOf">Their grades. The more a move has lost, the worse it is graded.</param>
    /// <param name="mostFaults">Three or more.</param>
    public static IEnumerable<T> Blunders<T>(IEnumerable<T> worstFirst, Func<T, int> gradeOf, int mostFaults)
    {
        var worst = worstFirst.Where(move => gradeOf(move) >= Poor).Take(mostFaults).ToList();
        return worst.Take(Math.Max(3, worst.Count(move => gradeOf(move) == Fault)));
    }

    public static string Name(int grade) => grade switch
    {
        Best => StrUtil.GetStr("最佳"),
        Excellent => StrUtil.GetStr("优秀"),
        Good => StrUtil.GetStr("良好"),
        Poor => StrUtil.GetStr("不佳"),
        _ => StrUtil.GetStr("失误"),
    };
}
