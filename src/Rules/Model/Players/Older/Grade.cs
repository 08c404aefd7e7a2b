namespace Mochuan.Rules.Model;

/// <summary>A grade number: 0 to 17 are 18 kyu to 1 kyu, 18 on the amateur dans, 100 on the professional ones.</summary>
public readonly record struct Grade(int number)
{
    const int Steps = 18, FirstDan = 18, FirstProfessional = 100;

    /// <summary>The nearest grade that the section has.</summary>
    public Grade(GradeSection section, int value) : this(section switch
    {
        GradeSection.GS_K => FirstDan - Math.Clamp(value, 1, Steps),
        GradeSection.GS_D => FirstDan + Math.Clamp(value, 1, Steps) - 1,
        GradeSection.GS_P => FirstProfessional + Math.Clamp(value, 1, Steps) - 1,
        _ => PlayerInfo.UNGRADED,
    })
    { }

    public GradeSection GetSection => number switch
    {
        >= 0 and < FirstDan => GradeSection.GS_K,
        >= FirstDan and < FirstDan + Steps => GradeSection.GS_D,
        >= FirstProfessional and < FirstProfessional + Steps => GradeSection.GS_P,
        _ => GradeSection.GS_UNGRADED,
    };

    /// <summary>Which kyu or dan.</summary>
    public int GetValue => GetSection switch
    {
        GradeSection.GS_K => FirstDan - number,
        GradeSection.GS_D => number - FirstDan + 1,
        GradeSection.GS_P => number - FirstProfessional + 1,
        _ => 0,
    };

    public int CompareGrades(Grade other) => number - other.number;
}
