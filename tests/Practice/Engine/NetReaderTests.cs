using System.Globalization;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Tests.Practice.Engine;

public sealed class NetReaderTests
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Fixtures/Engine");

    /// <summary>The trainer has written a small net and what it answers, computed by its own library.</summary>
    [Fact]
    public void The_net_answers_in_play_as_in_training_and_the_same_in_company()
    {
        var net = new GoNet(File.OpenRead(Path.Combine(Folder, "SmallNet.weights")));
        foreach (var example in File.ReadLines(Path.Combine(Folder, "SmallNet.txt")).Skip(1).Chunk(4))
        {
            var (game, board, moves, owners) = (Numbers(example[0]), Numbers(example[1]), Numbers(example[2]), Numbers(example[3]));
            var (size, position) = ((int)game[0], new Position((int)game[0]) { Komi = game[1] });
            foreach (var move in game.Skip(2))
                position.Play((int)move);
            NetAnswer[] answers = [new(size), new(size)];
            new NetReader(net, size, most: 2).Read([new Position(size), position], answers);

            float[] found = [MathF.Log(answers[1].Win / (1 - answers[1].Win)), answers[1].Lead, .. answers[1].Moves, .. answers[1].Owners];
            Assert.Equal(2 * size * size + 3, found.Length);
            Assert.All([.. board, .. moves, .. owners], (expected, place) => Assert.Equal(expected, found[place], 0.001f));
        }
    }

    static float[] Numbers(string text) => Array.ConvertAll(text.Split(' '), word => float.Parse(word, CultureInfo.InvariantCulture));
}
