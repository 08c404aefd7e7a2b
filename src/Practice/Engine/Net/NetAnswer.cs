namespace Mochuan.Practice.Engine.Net;

/// <summary>What the net says of one position, as the side to move sees it.</summary>
public sealed class NetAnswer(int size)
{
    /// <summary>The logarithms of the moves' chances, up to a common term. The pass stands behind the points.</summary>
    public float[] Moves { get; } = new float[size * size + 1];

    /// <summary>From -1, surely the other side's, to 1.</summary>
    public float[] Owners { get; } = new float[size * size];

    /// <summary>The chance to win, from 0 to 1.</summary>
    public float Win { get; set; }

    /// <summary>In points, with komi.</summary>
    public float Lead { get; set; }
}
