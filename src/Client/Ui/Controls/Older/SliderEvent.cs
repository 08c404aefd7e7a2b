namespace Mochuan.Client.Ui;

/// <summary>Where a slider stands, or is to stand.</summary>
public readonly record struct SliderEvent(SliderType Type, double Value);
