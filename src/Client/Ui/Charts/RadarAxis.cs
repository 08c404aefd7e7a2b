namespace Mochuan.Client.Ui;

/// <summary>One corner of a <see cref="Radar"/>.</summary>
/// <param name="Reach">How far out its stone lies: 0 in the middle, 1 on the rim.</param>
public sealed record RadarAxis(string Name, string Grade, double Reach);
