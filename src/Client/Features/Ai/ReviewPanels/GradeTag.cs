namespace Mochuan.Client.Features.Ai;

/// <summary>A move's grade on a tag of its colour.</summary>
public static class GradeTag
{
    /// <param name="grade">Null hides the tag.</param>
    /// <param name="text">In the place of the grade's name.</param>
    public static void ShowGrade(this Label tag, int? grade, string? text = null)
    {
        tag.IsVisible = grade is not null;
        tag.Content = text ?? MoveGrade.Name(grade ?? 0);
        tag.Classes.Set("best", grade is MoveGrade.Best or MoveGrade.Excellent);
        tag.Classes.Set("good", grade is MoveGrade.Good);
        tag.Classes.Set("poor", grade is MoveGrade.Poor);
        tag.Classes.Set("mistake", grade is MoveGrade.Fault);
    }
}
