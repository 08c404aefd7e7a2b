namespace Mochuan.Rules.Model;

/// <summary>Pages through a collection of problems: a file that holds one after another, or the built-in course.</summary>
public sealed partial class LADEngine
{
    string? fileName;
    string[] problems = [];

    public int CurrentLADIndex { get; set; }

    public int GetMAXLADIndex => problems.Length - 1;

    public void InitEngineWithQuickBoot() => Use(null, BeginnerCourse.Problems);

    /// <summary>Null where the collection has no such problem.</summary>
    public CoursePage? GetLADByIndex(int index) => problems.ElementAtOrDefault(index) is { } text ? new(text) : null;

    public CoursePage? GetCurrentLAD() => GetLADByIndex(CurrentLADIndex);

    /// <summary>Null at the first problem, which stays the current one.</summary>
    public CoursePage? GetPreLAD() => CurrentLADIndex > 0 ? GetLADByIndex(--CurrentLADIndex) : null;

    public CoursePage? GetNextLAD() => CurrentLADIndex < GetMAXLADIndex ? GetLADByIndex(++CurrentLADIndex) : null;

    void Use(string? path, IEnumerable<string> texts) => (fileName, problems, CurrentLADIndex) = (path, [.. texts], 0);
}
