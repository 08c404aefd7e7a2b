namespace Mochuan.Rules.Model;

/// <summary>The marks of a record.</summary>
public sealed partial class BoardData
{
    /// <summary>Shows the marks of all moves of a record's current line.</summary>
    public void SetShowRefPoint(SetPieceData record) =>
        SetReferencePoints(new(record.GetSetPieceSequence(0).SelectMany(move => move.referencePoints)));

    /// <summary>Shows the marks of a line's last move.</summary>
    public void SetShowRefPoint(SetPieceBranch line) => SetReferencePoints(line.back?.referencePoints);
}
