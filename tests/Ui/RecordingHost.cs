namespace Mochuan.Tests.Ui;

/// <summary>A phone that says yes to everything and remembers what it was asked to do.</summary>
sealed class RecordingHost : IHost
{
    public List<string> Calls { get; } = [];

    /// <summary>The one call that is answered with no.</summary>
    public string? Denied { get; set; }

    public object? Call(string hostClass, string method, params object[] arguments)
    {
        if (method is not ("IsPhone" or "MODEL"))
            Calls.Add(string.Join(' ', [method, .. arguments]));
        return method != Denied;
    }
}
