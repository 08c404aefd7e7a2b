namespace Mochuan.Client.Ui;

/// <summary>
/// The platform below the client.
/// It is asked by the names of its classes and methods; what takes time is answered through <see cref="HostCallbacks"/>.
/// </summary>
public interface IHost
{
    const string MainActivity = "com.qivwq.mcwq.MainActivity", PermissionTool = "com.qivwq.mcwq.PermissionTool";
    const string Parlo = "com.qivwq.mcwq.ParloSDK", GooglePay = "com.qivwq.mcwq.google.GooglePay";

    /// <summary>The method's result; null where it has none or the platform does not have the method.</summary>
    object? Call(string hostClass, string method, params object[] arguments);
}
