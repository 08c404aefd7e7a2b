namespace Mochuan.Rules.Model;

/// <summary>Which page of problems is asked for, seen from those that are shown.</summary>
public enum ExercisesPage
{
    /// <summary>The page that begins with the problem done last.</summary>
    First = 0,
    Before = -1,
    After = -2,
}
