/*
 * Measures, for each size of the board, how often the net's moves agree with the judge's likeliest
 * move and how far its win and lead are off. Each batch is drawn, answered with the running means
 * and added to four sums, which are divided by the number of batches at the end.
 */
using System.Globalization;
using TorchSharp;
using static TorchSharp.torch;

namespace Mochuan.Engine;

/// <summary>Compares a net with the judge, on positions from games that it was not trained on. They are the same each time.</summary>
static class Survey
{
    const int BatchSize = 50, Batches = 20;

    public static string Of(Model model, JudgedGames[][] files) => string.Join(Environment.NewLine, files.Select(size => Of(model, size)));

    static string Of(Model model, JudgedGames[] files)
    {
        using var unlearned = no_grad();
        var batch = new Batch(files, BatchSize);
        // The fixed seed draws the same positions again, so results on the same data can be
        // compared.
        var chance = new Random(42);
        double first = 0, inThree = 0, win = 0, lead = 0;
        for (var i = 0; i < Batches; i++)
        {
            using var scope = NewDisposeScope();
            batch.Draw(chance, heldOut: true);
            var answers = model.Apply(batch.Input, learns: false);
            var judged = batch.Moves.argmax(1, keepdim: true);
            // A row holds a 1 where the judge's move stands among the net's three, best first: 0,
            // 1, 0 counts for inThree but not for first.
            var ranks = answers.Moves.topk(3, 1).indexes.eq(judged).to_type(ScalarType.Float32);
            first += ranks.select(1, 0).mean().item<float>();
            inThree += ranks.sum(1).mean().item<float>();
            win += (answers.Win.sigmoid() - batch.Wins).abs().mean().item<float>();
            lead += (answers.Lead - batch.Leads).abs().mean().item<float>();
        }
        return string.Create(CultureInfo.InvariantCulture,
            $"{batch.Lines,2} lines, {BatchSize * Batches} positions: first move {first / Batches:P1}, in three {inThree / Batches:P1}, win off by {win / Batches:F3}, lead by {lead / Batches:F2}");
    }
}
