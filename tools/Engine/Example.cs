/*
 * Writes SmallNet.weights and SmallNet.txt, which pairs random games with the net's answers to
 * them. Play makes one position for each size in NetShape.Sizes, a model is disturbed and run over
 * them in learning mode, then saved. The answers come from the model loaded back from that file,
 * so they belong to the numbers a reader will find there.
 */
using System.Globalization;
using Mochuan.Practice.Engine.Net;
using TorchSharp;
using static TorchSharp.torch;

namespace Mochuan.Engine;

/// <summary>A very small net with numbers drawn at random, and what it answers, by which the service's own sums are tested.</summary>
static class Example
{
    const int Blocks = 2, Channels = 16, Moves = 60;

    public static void Write(string folder)
    {
        // Two generators are seeded: chance picks the moves, and the torch seed governs
        // randn_like. Another order of draws gives other files.
        var chance = new Random(7);
        manual_seed(7);
        var path = Path.Combine(folder, "SmallNet.weights");
        // Torch refuses to change a learned tensor in place, as add_ does below, while it records
        // gradients.
        using var unlearned = no_grad();
        var positions = NetShape.Sizes.Select(lines => Play(lines, chance)).ToArray();
        var drawn = new Model(Blocks, Channels);
        foreach (var tensor in drawn.Learned)
            tensor.add_(randn_like(tensor), alpha: 0.1);
        drawn.Momentum = 0.3;
        foreach (var (position, _) in positions)
            for (var i = 0; i < 10; i++)
                drawn.Apply(Input(position), learns: true);
        drawn.Save(path);

        var net = Model.Load(path);
        using var file = File.CreateText(Path.Combine(folder, "SmallNet.txt"));
        file.WriteLine("# lines, komi, moves; then on a line each: win, lead; the moves' logits, a pass last; owners");
        foreach (var (position, moves) in positions)
        {
            // With learns off, one position's answers do not depend on those asked before it.
            var answers = net.Apply(Input(position), learns: false);
            file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{position.Size} {position.Komi} {string.Join(' ', moves)}"));
            file.WriteLine(Text(cat([answers.Win, answers.Lead])));
            file.WriteLine(Text(answers.Moves));
            file.WriteLine(Text(answers.Owners));
        }
    }

    static (Position Position, List<int> Moves) Play(int lines, Random chance)
    {
        var position = new Position(lines) { Komi = 6.5f };
        var moves = new List<int>();
        // Pass equals the number of points, so Next never draws a pass. A move that is not allowed
        // is drawn again and does not count towards the 60.
        while (moves.Count < Moves)
            if (chance.Next(position.Pass) is var move && position.Allows(move))
            {
                position.Play(move);
                moves.Add(move);
            }
        return (position, moves);
    }

    static Tensor Input(Position position)
    {
        var numbers = new float[Planes.Count * position.Pass];
        new Planes(position.Size).Write(position, numbers);
        return tensor(numbers, [1, Planes.Count, position.Size, position.Size]);
    }

    /// <summary>
    /// At most four decimals, with trailing zeros dropped: 0.5 stays 0.5 and 1.00001 becomes 1.
    /// </summary>
    static string Text(Tensor numbers) =>
        string.Join(' ', numbers.data<float>().Select(number => number.ToString("0.####", CultureInfo.InvariantCulture)));
}
