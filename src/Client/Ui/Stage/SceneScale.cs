namespace Mochuan.Client.Ui;

/// <summary>The finer classes of screen, for pictures that fill one.</summary>
public enum SceneScale
{
    Portrait_16_9 = 0,
    Portrait_18_9 = 1,
    Portrait_4_3 = 2,
    Landscape_3_4 = 3,
    Landscape_9_16 = 4,
}
