namespace Mochuan.Practice.Guess;

/// <summary>Why a stake is not taken, in the codes of the support manager and of the transit server.</summary>
sealed record StakeRefusal(int OfManager, int OfTransit)
{
    public static readonly StakeRefusal
        NoSuchGame = new(160001, -1105),
        StageOver = new(160003, -1101),
        NoSuchPlayer = new(160005, -1111),
        OtherSide = new(160006, -1107),
        NoneLeft = new(160007, -1104),
        TooLittle = new(160012, -1103),
        TooMuch = new(160013, -1103),
        GameOver = new(160018, -1102),
        NoSuchCard = new(160019, -1120),
        TooFewCards = new(160022, -1113),
        TooFewCoins = new(160023, -1113);
}
