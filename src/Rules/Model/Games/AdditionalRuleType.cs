namespace Mochuan.Rules.Model;

/// <summary>What a game is played for or with beside the usual rule.</summary>
public enum AdditionalRuleType
{
    EN_ADDI_BASIC = 0,
    EN_ADDI_ONE_PIECE_1000_GOLD = 1,
    /// <summary>The capture game.</summary>
    EN_ADDI_CHIZI = 2,
    EN_ADDI_FLY_CUTTER = 3,
    EN_ADDI_MINE = 4,
    EN_ADDI_JIAMIAO = 5,
}
