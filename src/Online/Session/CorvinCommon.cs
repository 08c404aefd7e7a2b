namespace Mochuan.Online;

/// <summary>The login context: what the client knows about the current sign-in.</summary>
public sealed partial class CorvinCommon : SessionSingleton<CorvinCommon>
{
    readonly LoginInfo platformInfo = new();

    public static LoginInfo PlatformInfo => Inst.platformInfo;

    /// <summary>The kind of client that this one introduces itself as to every service.</summary>
    public static int GetClientType => (int)ClientType.Andorid;

    /// <summary>The login token of the service, as text for web requests.</summary>
    public string Sign { get; set; } = "";

    /// <summary>The same token decoded: the credential of the gateway and of the side links.</summary>
    public byte[] PCLoginCiphertext { get; set; } = [];

    public bool QGWTokenIsNull => PCLoginCiphertext.Length == 0;

    public uint Uid { get; set; }

    public string Phone { get; set; } = "";

    public bool IsBindingPhone { get; set; }

    /// <summary>The identity that web pages inside the client get.</summary>
    public string H5_OpenID { get; set; } = "";

    public string H5_Accesstoken { get; set; } = "";

    // The share that is being prepared

    public string MakeLiveH5ShareType { get; set; } = "";

    public string MakeShareRoomName { get; set; } = "";

    public string MakeShareDesc { get; set; } = "";

    public string H5shareMaker { get; set; } = "";
}
