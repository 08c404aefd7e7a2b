namespace Mochuan.Runtime;

/// <summary>Gives a task an owner.</summary>
public static class Owned
{
    /// <summary>The code after "await task.For(this)" runs only if the component is still there.</summary>
    public static Awaited<T> For<T>(this Task<T> task, Component owner)
    {
        var answer = new Awaited<T>();
        Deliver();
        return answer;

        async void Deliver()
        {
            var result = await task;
            if (!owner.IsGone)
                answer.Complete(result);
        }
    }
}
