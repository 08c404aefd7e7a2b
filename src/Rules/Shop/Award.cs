namespace Mochuan.Rules;

/// <summary>One thing that the user has received.</summary>
/// <param name="Picture">Built in or from the web; a parcel is shown while there is none.</param>
/// <param name="Amount">As it is shown, such as "x3".</param>
public sealed record Award(string Picture, string Name, string Amount)
{
    public const string CoinsPicture = "ui://CommonRes/goods-coins";
    public const string DiamondsPicture = "ui://CommonRes/goods-diamonds-1";
    public const string AiPointsPicture = "ui://CommonRes/goods-ai-points";

    /// <summary>Coins stay coins when another picture, such as a chest, stands for them.</summary>
    public bool IsCoins { get; } = Picture == CoinsPicture;

    public static Award Coins(long count) => new(CoinsPicture, StrUtil.GetStr("墨币"), StringHelper.FormatMoneyWithComma(count, withPlus: true));

    public static Award Diamonds(long count) => Item(DiamondsPicture, StrUtil.GetStr("钻石"), count);

    public static Award AiPoints(long count) => Item(AiPointsPicture, StrUtil.GetStr("澄弈积分"), count);

    public static Award Item(string picture, string name, long count) => new(picture, name, "x" + StringHelper.FormatMoneyWithComma(count));

    /// <summary>An award that the service tells in a sentence of its own.</summary>
    public static Award Told(string sentence, string picture = CoinsPicture) => new(picture, sentence, "");
}
