using System.Globalization;
using Mochuan.Engine;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Matches;

/// <summary>Compares the net's first thought with a strong judge, on games that it was not trained on.</summary>
static class HeldOutPositions
{
    const int Count = 2000;

    /// <param name="files">Of one board size.</param>
    public static string Compare(JudgedGames[] files)
    {
        var lines = files[0].Lines;
        var (reader, position, answer, chance) = (new NetReader(GoNet.TrainedFor(lines), lines, most: 1), new Position(lines), new NetAnswer(lines), new Random(42));
        var (judged, view) = (new float[lines * lines + 1], Views.Of(lines)[0]);
        int first = 0;
        double win = 0, lead = 0;
        for (var i = 0; i < Count; i++)
        {
            var file = files[i % files.Length];
            var index = file.Draw(chance, heldOut: true, position);
            reader.Read([position], [answer]);
            file.Moves(index, judged, view);
            if (Enumerable.Range(0, judged.Length).Where(position.Allows).MaxBy(move => answer.Moves[move]) == Array.IndexOf(judged, judged.Max()))
                first++;
            win += Math.Abs(answer.Win - file.Win(index));
            lead += Math.Abs(answer.Lead - file.Lead(index));
        }
        return string.Create(CultureInfo.InvariantCulture,
            $"{lines,2} lines, {Count} positions: the judge's first move {100.0 * first / Count:F1} %, win rate off by {100 * win / Count:F1} in a hundred, lead by {lead / Count:F1} points");
    }
}
