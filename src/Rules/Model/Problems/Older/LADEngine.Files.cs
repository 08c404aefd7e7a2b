namespace Mochuan.Rules.Model;

public sealed partial class LADEngine
{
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
}
