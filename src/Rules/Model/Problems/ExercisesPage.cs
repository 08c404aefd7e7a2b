namespace Mochuan.Rules.Model;

/// <summary>Where a page of problems lies.</summary>
public enum ExercisesPage
{
    /// <summary>From the problem done last on.</summary>
    First = 0,
    Before = -1,
    After = -2,
}
