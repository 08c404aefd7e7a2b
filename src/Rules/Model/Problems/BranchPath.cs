namespace Mochuan.Rules.Model;

/// <summary>A line of a problem and the variations to choose from the root to reach it.</summary>
public sealed record BranchPath(BranchInfo[] info, SetPieceBranch line)
{
    public bool correct => line.CorrectAnswer;

    /// <summary>Whether this line is a whole answer. A right answer is one even where other lines go on from it.</summary>
    public bool isAnswer => !line.empty && (correct || !line.HasVariations);
}
