namespace Mochuan.Rules.Model;

/// <summary>What a move, with the problem's reply to it, has come to.</summary>
public enum eSiHuoQiPutStoneResult
{
    PUTSTONE_NOT_FIND_STONE_IN_BRANCH = -2,
    PUTSTONE_OCCUPIED,
    PUTSTONE_SUCCESS_GO_NEXT_ROUND,
    PUTSTONE_SUCCESS_FINISHED,
    PUTSOONE_FAIL_FINISHED,
    PUTSTONE_SUCCESS_WHITE_FINISHED,
    TRY_PUTSTONE_SUCCESS,
}
