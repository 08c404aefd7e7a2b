namespace Mochuan.Rules.Model;

/// <summary>Kyu, amateur dan or professional dan.</summary>
public enum GradeSection
{
    GS_UNGRADED = 0,
    GS_K = 1,
    GS_D = 2,
    GS_P = 3,
}
