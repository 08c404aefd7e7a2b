namespace Mochuan.Rules.Model;

/// <summary>Pages through a collection of problems: a file that holds one after another, or the built-in course.</summary>
public sealed class LADEngine
{
    string? fileName;
    string[] problems = [];

    public int CurrentLADIndex { get; set; }

    public int GetMAXLADIndex => problems.Length - 1;

    /// <summary>False when the file cannot be read; the collection in use then stays.</summary>
    public bool InitEngine(string path)
    {
        if (path == fileName)
            return true;
        if (CSGF.ReadFile(path) is not { } text)
            return false;
        Use(path, text.Split("(;").Where(piece => piece.Contains(')')).Select(piece => piece[..piece.LastIndexOf(')')]));
        return true;
    }

    public void InitEngineWithQuickBoot() => Use(null, BeginnerCourse.Problems);

    /// <summary>Null where the collection has no such problem.</summary>
    public CoursePage? GetLADByIndex(int index) => problems.ElementAtOrDefault(index) is { } text ? new(text) : null;

    public CoursePage? GetCurrentLAD() => GetLADByIndex(CurrentLADIndex);

    /// <summary>Null at the first problem, which stays the current one.</summary>
    public CoursePage? GetPreLAD() => CurrentLADIndex > 0 ? GetLADByIndex(--CurrentLADIndex) : null;

    public CoursePage? GetNextLAD() => CurrentLADIndex < GetMAXLADIndex ? GetLADByIndex(++CurrentLADIndex) : null;

    void Use(string? path, IEnumerable<string> texts) => (fileName, problems, CurrentLADIndex) = (path, [.. texts], 0);
}
