namespace Mochuan.Rules.Model;

/// <summary>Counting and deleting lines.</summary>
public sealed partial class SetPieceData
{
    public bool DeleteCurrBranch() => DeleteBranch(branchRound, branchIndex, branchtype);

    public int GetMainBranchBlackRoundNum() => mainBranch.Count(move => move.side == StoneColor.SC_BLACK);

    /// <summary>Takes back moves until this colour is to move again. The number taken back.</summary>
    public int RevertToStone(StoneColor color)
    {
        var undone = 0;
        while ((undone == 0 || CurrStone != color) && Revert(1))
            undone++;
        return undone;
    }

    /// <summary>The main line as a problem has it, with the record's variations as its own.</summary>
    public SetPieceBranch GetMainBranchWithVariations() => new(mainBranch) { branches = branches, currStone = mainBranch.currStone };

    public SetPiece? GetLastPiece() => GetCurrBranch()?.back;
}
