namespace Mochuan.Online;

/// <summary>The interface style; the second one shows the reduced layouts for a store review.</summary>
public enum AppUIStyleType
{
    Normal,
    IosPreview,
}
