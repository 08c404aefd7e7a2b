/*
 * Fills flat arrays with count randomly drawn positions and the judgements that belong to them,
 * and offers these as tensors of matching order. Draw overwrites the whole batch, so it has to run
 * before the tensors are read. The files must be at least one and share the board size of the
 * first, from which all sizes are taken.
 */
using Mochuan.Practice.Engine.Net;
using TorchSharp;
using static TorchSharp.torch;

namespace Mochuan.Engine;

/// <summary>Draws positions of one board size and keeps the room for them. For one thread.</summary>
sealed class Batch(JudgedGames[] files, int count)
{
    readonly int lines = files[0].Lines, area = files[0].Lines * files[0].Lines;
    readonly short[][] views = Views.Of(files[0].Lines);
    readonly Position position = new(files[0].Lines);
    readonly Planes planes = new(files[0].Lines);
    readonly float[] drawn = new float[Planes.Count * files[0].Lines * files[0].Lines];
    readonly float[] input = new float[count * Planes.Count * files[0].Lines * files[0].Lines];
    /// <summary>
    /// Each position has one move entry more than it has points; the last is the pass.
    /// </summary>
    readonly float[] moves = new float[count * (files[0].Lines * files[0].Lines + 1)], owners = new float[count * files[0].Lines * files[0].Lines];
    readonly float[] wins = new float[count], leads = new float[count];

    public int Lines => lines;

    public int Count => count;

    public void Draw(Random chance, bool heldOut = false)
    {
        for (var i = 0; i < count; i++)
        {
            // Weights the files by their positions: with 100 and 300, a pick of 250 leaves 150 and
            // lands in the second. The position itself is drawn anew by file.Draw, which keeps
            // held-out games apart.
            var pick = chance.Next(files.Sum(file => file.Positions));
            var file = files[0];
            for (var f = 0; pick >= files[f].Positions; f++)
            {
                pick -= files[f].Positions;
                file = files[f + 1];
            }
            var index = file.Draw(chance, heldOut, position);
            // Planes, moves and owners must share one view, or the targets would lie on other
            // points than the stones.
            var view = views[chance.Next(Views.Count)];
            planes.Write(position, drawn);
            for (var plane = 0; plane < Planes.Count; plane++)
                for (var point = 0; point < area; point++)
                    input[(i * Planes.Count + plane) * area + view[point]] = drawn[plane * area + point];
            file.Moves(index, moves.AsSpan(i * (area + 1), area + 1), view);
            file.OwnersOf(index, owners.AsSpan(i * area, area), view);
            (wins[i], leads[i]) = (file.Win(index), file.Lead(index));
        }
    }

    public Tensor Input => tensor(input, [count, Planes.Count, lines, lines]);

    public Tensor Moves => tensor(moves, [count, area + 1]);

    public Tensor Owners => tensor(owners, [count, area]);

    public Tensor Wins => tensor(wins, [count]);

    public Tensor Leads => tensor(leads, [count]);
}
