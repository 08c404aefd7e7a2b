namespace Mochuan.Client.Ui;

/// <summary>Where a video carries its transparency.</summary>
public enum FguiVideoAlphaPack
{
    None = 0,

    /// <summary>The upper half of a frame is the picture; the brighter the lower half, the more of it shows.</summary>
    TopBottom = 1,
}
