namespace Mochuan.Client.Ui;

/// <summary>Begun anew.</summary>
public sealed partial class OverlapList<T>
{
    public void Reset()
    {
        items.Clear();
        CurIndex = 0;
        TotalCount = 0;
    }
}
