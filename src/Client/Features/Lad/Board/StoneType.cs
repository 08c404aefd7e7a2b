namespace Mochuan.Client.Features.Lad;

/// <summary>What a tap on the problem board does.</summary>
public enum StoneType
{
    /// <summary>Puts a stone without judging it.</summary>
    FreeMoveLater = 0,
    Lad = 1,
}
