namespace Mochuan.Client.Features.Ai;

/// <summary>What a <see cref="KatagoController"/> needs of its panel.</summary>
public interface KatagoViewInterface
{
    bool IsSelectMorePoint { get; }

    /// <summary>The kind of recommendation to ask for.</summary>
    int RecType { get; }

    void ShowKatago(IReadOnlyList<KatagoData>? data, int? selectIndex = null);

    /// <summary>Goes back to asking for one candidate. A panel that never asks for more has nothing to do.</summary>
    void UseSinglePoint()
    {
    }
}
