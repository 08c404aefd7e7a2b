namespace Mochuan.Client.Features.Lad;

/// <summary>Where a page of problems lies.</summary>
public enum ExercisesPage
{
    /// <summary>From the problem done last on.</summary>
    First = 0,
    Before = -1,
    After = -2,
}
