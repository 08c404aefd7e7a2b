namespace Mochuan.Tests.Endurance;

/// <summary>Log and memory belong to the whole process: tests that measure them run while no other does.</summary>
[CollectionDefinition(DisableParallelization = true)]
public sealed class Alone;
