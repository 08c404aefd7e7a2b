namespace Mochuan.Runtime;

public static class ForgottenTasks
{
    /// <summary>Lets a task run without waiting for it. What it throws is a fault; a discarded task would hide that.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            World.Fault(error.ToString());
        }
    }
}
