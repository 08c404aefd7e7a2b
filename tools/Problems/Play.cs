namespace Mochuan.Problems;

/// <summary>A stone played in a field, with what it takes and the liberties that its chain then has.</summary>
/// <param name="Ko">The point where taking back would repeat the position; 0 for most moves.</param>
/// <param name="Promise">A guess at its worth, which orders the search.</param>
readonly record struct Play(ulong Point, Stones After, ulong Taken, int Liberties, ulong Ko, int Promise)
{
    public bool IsKo => Ko != 0;
}
