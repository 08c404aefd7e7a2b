namespace Mochuan.Tests.Practice;

/// <summary>What can become of a file while nobody looks.</summary>
public enum Ruin
{
    Gone,
    Emptied,
    CutShort,
    Overwritten,
    HalfOverwritten,
}

static class Ruins
{
    /// <summary>Ruins the file. Returns what is left of it.</summary>
    public static byte[] Of(this Ruin ruin, string folder, string name)
    {
        var file = Path.Combine(folder, name);
        var bytes = File.ReadAllBytes(file);
        var whole = ruin is Ruin.CutShort or Ruin.HalfOverwritten ? bytes.Length / 2 : 0;
        byte[] left = [.. bytes[..whole], .. ruin is Ruin.Overwritten or Ruin.HalfOverwritten ? Enumerable.Repeat((byte)7, bytes.Length - whole) : []];
        File.Delete(file);
        if (ruin != Ruin.Gone)
            File.WriteAllBytes(file, left);
        return left;
    }
}
