namespace Mochuan.Rules.Model;

/// <summary>A reading of a clock in whole seconds: main time, what is left of the byo-yomi period, and the periods left.</summary>
public readonly record struct GameTime(int TimeLeft, int CountdownLeft, int CountdownCount);
