namespace Mochuan.Rules.Model;

/// <summary>Which of the editor's letters A to E are on the board; slot 0 is A.</summary>
public sealed class LADEditLetter
{
    readonly bool[] inUse = new bool[5];

    /// <summary>The first free slot; -1 when there is none.</summary>
    public int ChooseLetterNum() => Array.IndexOf(inUse, false);

    public bool AddLetter(int index) => Set(index, true);
    public bool DeleteLetter(int index) => Set(index, false);

    bool Set(int index, bool used)
    {
        if (index < 0 || index >= inUse.Length)
            return false;
        inUse[index] = used;
        return true;
    }
}
