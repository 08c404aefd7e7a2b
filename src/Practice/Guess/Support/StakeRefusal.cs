using proto;
using static ConstCfg.ErrorCode;
using static proto.SC_MOBILE_BET_ErrorCode;

namespace Mochuan.Practice.Guess;

/// <summary>Why a stake is not taken, in the codes of the support manager and of the transit server.</summary>
sealed record StakeRefusal(ConstCfg.ErrorCode OfManager, SC_MOBILE_BET_ErrorCode OfTransit)
{
    public static readonly StakeRefusal
        NoSuchGame = new(NEC_FETCH_BET_GAME_INVALID_BET_GAME_KEY, NEC_SC_BET_NOT_BET_ROOM),
        StageOver = new(NEC_INVALID_BET_STAGE, NEC_SC_BET_STAGE),
        NoSuchPlayer = new(NEC_INVALID_BET_UID, NEC_SC_BETER_NO_BLACKER_WHITER),
        OtherSide = new(NEC_HAS_BET_OTHER_GAME_USER, NEC_SC_BET_SAME_STAGE_CANNT_DIFFERENT),
        NoneLeft = new(NEC_EXCEED_MAX_BET_COUNT, NEC_SC_BET_BET_COUNT_LIMIT),
        TooLittle = new(NEC_LESS_THAN_MIN_BET_MONEY, NEC_SC_BET_MONEY_LIMIT),
        TooMuch = new(NEC_GREATER_THAN_MAX_BET_MONEY, NEC_SC_BET_MONEY_LIMIT),
        GameOver = new(NEC_GAME_END_BET_LIMIT, NEC_SC_BET_GAME_OVER),
        NoSuchCard = new(NEC_INVALID_ITEM_ID, NEC_SC_BET_NOT_PRO_GAME_TO_USE_ITEM),
        TooFewCards = new(NEC_ITEM_NOT_ENOUGH, NEC_SC_BET_NOMONEY),
        TooFewCoins = new(NEC_BET_BALANCE_LIMIT, NEC_SC_BET_NOMONEY),
        CoinsInPlay = new(NEC_EXCEED_USER_GAME_MAX_BET_MONEY, NEC_SC_BET_NOMONEY);
}
