namespace Mochuan.Rules.Model;

/// <summary>The steps of counting at the end of a game.</summary>
public enum CalcSteps
{
    CalcStep_NotYet = 0,
    CalcStep_ComfirmCalc = 1,
    CalcStep_ComfirmAutoResult = 2,
    CalcStep_ComfirmManualEdit = 3,
    CalcStep_ManualEdit = 4,
    CalcStep_ComfirmManualEnd = 5,
    CalcStep_ComfirmManualResult = 6,
}
