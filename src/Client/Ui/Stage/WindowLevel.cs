namespace Mochuan.Client.Ui;

/// <summary>How high on the stage a screen or window lies.</summary>
public enum WindowLevel
{
    Scene = 1,
    Normal = 2,
    High = 3,
    Alert = 4,
    Bomb = 5,
}
