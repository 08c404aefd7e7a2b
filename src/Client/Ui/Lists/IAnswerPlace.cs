namespace Mochuan.Client.Ui;

/// <summary>A place on a page that shows for itself how its question stands: it is on its way, or it has brought nothing and can be tried again.</summary>
public interface IAnswerPlace
{
    /// <summary>What it shows already stays.</summary>
    void ShowAsking();

    void ShowNoAnswer();
}

public static class AnswerPlaces
{
    /// <summary>Gives the reply, or null when there is none: the place says so.</summary>
    /// <param name="isFree">Whether the place is still this question's: it has nothing better to show, and belongs to no other tab.</param>
    public static Awaited<T?> In<T>(this Question<T> question, IAnswerPlace place, Func<bool>? isFree = null) where T : class
    {
        var shown = new Awaited<T?>();
        if (isFree?.Invoke() != false)
            place.ShowAsking();
        Wait();
        return shown;

        async void Wait()
        {
            var answer = await question.Quietly();
            if (answer.Reply is null && isFree?.Invoke() != false)
                place.ShowNoAnswer();
            shown.Complete(answer.Reply);
        }
    }
}
