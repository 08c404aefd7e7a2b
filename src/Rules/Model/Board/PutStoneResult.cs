namespace Mochuan.Rules.Model;

/// <summary>How a placement ended. Boards answer with the first three, problem rooms with all.</summary>
public enum PutStoneResult
{
    PUTSTONE_SUCCESS = 0,
    PUTSTONE_INVALID = 1,
    PUTSTONE_OCCUPIED = 2,
    PUTSTONE_TRY_PUT_SUCCESS = 3,
    PUTSTONE_RIGHT = 4,
    PUTSTONE_WRONG = 5,
}
