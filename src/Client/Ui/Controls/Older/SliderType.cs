namespace Mochuan.Client.Ui;

/// <summary>Whose moves a slider runs through.</summary>
public enum SliderType
{
    LiveNomal = 0,
    LiveTry = 1,
    RecordNormal = 2,
    RecordTry = 3,
    GrandStand = 4,
}
