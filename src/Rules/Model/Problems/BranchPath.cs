namespace Mochuan.Rules.Model;

/// <summary>A line of a problem and the variations to choose from the root to reach it.</summary>
public sealed record BranchPath(BranchInfo[] info, SetPieceBranch line)
{
    public bool correct => line.CorrectAnswer;

    /// <summary>Whether an answer ends here. Longer ones may begin with a right one.</summary>
    public bool isAnswer => !line.empty && (correct || !line.HasVariations);
}
