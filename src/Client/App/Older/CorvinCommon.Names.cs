namespace Mochuan.Client.App;

/// <summary>Other names for what is found elsewhere.</summary>
public sealed partial class CorvinCommon
{
    public static CorvinCommon instance => Inst;

    public static bool IsYPInstalled => YpHelper.IsYPInstalled();
}
