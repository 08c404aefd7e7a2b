namespace Mochuan.Client.Ui;

/// <summary>The shapes of screen that layouts tell apart.</summary>
public enum SceneDisplayState
{
    Portrait_18_9 = 0,
    Portrait_4_3 = 1,
    Portrait_16_9 = 2,
    Portrait_4_4 = 3,
    Landscap_3_4 = 4,
    Unknow = 5,
}
