using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>
/// Has the net look at one position after another, each time from another side of the board. What it misjudges differs from side to side,
/// so the mean of a search comes nearer to the truth.
/// </summary>
sealed class TurningReader(NetReader reader, int size)
{
    readonly short[][] views = Views.Of(size);
    readonly Position turned = new(size);
    readonly NetAnswer seen = new(size);
    int looks;

    public void Read(Position position, NetAnswer answer)
    {
        var view = views[looks++ % Views.Count];
        turned.CopyFrom(position, view);
        reader.Read([turned], [seen]);
        for (var move = 0; move < answer.Moves.Length; move++)
            answer.Moves[move] = seen.Moves[view[move]];
        for (var point = 0; point < answer.Owners.Length; point++)
            answer.Owners[point] = seen.Owners[view[point]];
        (answer.Win, answer.Lead) = (seen.Win, seen.Lead);
    }
}
