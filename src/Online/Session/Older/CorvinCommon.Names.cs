namespace Mochuan.Online;

/// <summary>Other names for what is found elsewhere.</summary>
public sealed partial class CorvinCommon
{
    public static CorvinCommon instance => Inst;
}
