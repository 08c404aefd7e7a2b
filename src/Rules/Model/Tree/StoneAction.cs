namespace Mochuan.Rules.Model;

/// <summary>What a player did with a turn.</summary>
public enum StoneAction
{
    ST_NULL = 0,
    ST_SETPIECE = 1,
    ST_SKIPROUND = 2,
    ST_RETRACT = 3,
}
