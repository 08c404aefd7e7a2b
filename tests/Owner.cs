namespace Mochuan.Tests;

/// <summary>Owns requests and listeners, as a view would.</summary>
sealed class Owner : Component;
