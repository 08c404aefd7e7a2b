namespace Mochuan.Tests.Ui;

/// <summary>A host whose file dialog gives this path at once; null cancels it.</summary>
sealed class Picking(string? path) : IHost
{
    public object? Call(string hostClass, string method, params object[] arguments)
    {
        if (method == "OpenPhotoPicker")
            HostCallbacks.Receive((string)arguments[path is null ? 1 : 0], path ?? "");
        return null;
    }
}
