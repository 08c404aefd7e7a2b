using Mochuan.Tests.Ui;

namespace Mochuan.Tests.Endurance;

/// <summary>The desktop, except that no browser opens and the file dialog picks this picture.</summary>
sealed class QuietHost(string picture) : IHost
{
    readonly DesktopHost desktop = new();

    public object? Call(string hostClass, string method, params object[] arguments) => method switch
    {
        "OpenBrowser" => true,
        "OpenPhotoPicker" => new Picking(picture).Call(hostClass, method, arguments),
        _ => desktop.Call(hostClass, method, arguments),
    };
}
