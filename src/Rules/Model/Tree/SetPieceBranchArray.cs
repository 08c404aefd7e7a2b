namespace Mochuan.Rules.Model;

/// <summary>The variations that leave a line at one round, in the order in which they came.</summary>
public sealed class SetPieceBranchArray : vector<SetPieceBranch>
{
    public SetPieceBranchArray() { }

    SetPieceBranchArray(IEnumerable<SetPieceBranch> branches) : base(branches) { }

    public override SetPieceBranchArray Clone() => new(this.Select(Copy));
}
