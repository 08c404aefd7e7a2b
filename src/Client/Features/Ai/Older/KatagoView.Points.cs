namespace Mochuan.Client.Features.Ai;

/// <summary>Candidates chosen by their points.</summary>
public sealed partial class KatagoView
{
    /// <summary>Chooses the candidate at a point such as "D16", if there is one.</summary>
    public void SelectChessPoint(string pointString)
    {
        if (katagoDatas.ToList().FindIndex(candidate => candidate.GetPointString() == pointString) is >= 0 and var index)
            Select(index);
    }

    public void ClearSelectChessPoint() => ShowKatago(katagoDatas);
}
