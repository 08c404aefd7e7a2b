namespace Mochuan.Rules.Model;

public partial class LADRoom
{
    /// <summary>The right answer's move of a round, as a hint; null where it has none.</summary>
    public SetPiece? AutoPlaceStoneInTheNextRound(int round) => GetCorrectSetPiece()[round - 1];

    /// <summary>The moves of the right answer.</summary>
    public vector<SetPiece> GetCorrectSetPiece() => Root.GetCorrectPath() is { } answer ? Root.GetMoves(answer) : new();
}
