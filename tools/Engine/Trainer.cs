using System.Runtime.InteropServices;
using TorchSharp;
using static TorchSharp.torch;
using F = TorchSharp.torch.nn.functional;

namespace Mochuan.Engine;

/// <summary>Trains the net on several threads. Each computes its own positions: threads that share one sum wait for each other on a busy machine.</summary>
sealed class Trainer
{
    /// <summary>Parts of a step; the threads take them as they come.</summary>
    const int PartsOfStep = 4;

    /// <summary>Each size of the board has an equal share of them.</summary>
    const int PositionsOfPart = 64;

    readonly Lock gate = new();
    readonly JudgedGames[][] files;
    readonly Model model;
    readonly Optimizer optimizer;
    readonly List<Tensor> sums;
    readonly Model[] workers;
    int parts;

    public Trainer(JudgedGames[][] files, Model model, int threads)
    {
        (this.files, this.model) = (files, model);
        Average = model.Copy();
        optimizer = new Optimizer(model);
        sums = [.. model.Learned.Select(tensor => zeros_like(tensor).DetachFromDisposeScope())];
        workers = [.. Enumerable.Range(0, threads).Select(_ => model.Copy())];
    }

    /// <summary>The mean of the latest steps plays better than any one of them.</summary>
    public Model Average { get; }

    public long Positions { get; private set; }

    public double[] Losses { get; } = new double[4];

    /// <summary>All that is needed to go on another day.</summary>
    IEnumerable<Tensor> State => model.All.Concat(Average.All).Concat(optimizer.State);

    public void Run(Func<double> rate)
    {
        var threads = workers.Select((worker, index) => new Thread(() => Work(worker, index, rate))).ToArray();
        foreach (var thread in threads)
            thread.Start();
        foreach (var thread in threads)
            thread.Join();
    }

    /// <param name="rate">How long the steps are now, 1 at the most; the work ends at 0.</param>
    void Work(Model mine, int seed, Func<double> rate)
    {
        var chance = new Random(HashCode.Combine(seed, Environment.TickCount64));
        var batches = Array.ConvertAll(files, size => new Batch(size, PositionsOfPart / files.Length));
        while (rate() is > 0 and var now)
        {
            using var scope = NewDisposeScope();
            try
            {
                lock (gate)
                    mine.CopyLearned(model);
                var losses = new double[4];
                foreach (var batch in batches)
                    Learn(mine, batch, chance, losses);
                lock (gate)
                    Add(mine, losses, now);
            }
            catch (ExternalException error)
            {
                // The wrapper now and then frees a number that the library is still reading.
                Console.WriteLine($"left out a part: {error.Message.Split('\n')[0]}");
            }
        }
    }

    static void Learn(Model model, Batch batch, Random chance, double[] sums)
    {
        using var scope = NewDisposeScope();
        batch.Draw(chance);
        var answers = model.Apply(batch.Input, learns: true, ScalarType.BFloat16);
        Tensor[] losses =
        [
            -(F.log_softmax(answers.Moves, 1) * batch.Moves).sum(1).mean(),
            F.binary_cross_entropy_with_logits(answers.Win, batch.Wins),
            F.smooth_l1_loss(answers.Lead / 20, batch.Leads / 20),
            (answers.Owners - batch.Owners).square().mean(),
        ];
        var share = batch.Count / (double)PositionsOfPart;
        ((losses[0] + 0.7 * losses[1] + 0.5 * losses[2] + losses[3]) * share).backward();
        foreach (var (index, loss) in losses.Index())
            sums[index] += share * loss.item<float>();
    }

    void Add(Model worker, double[] losses, double rate)
    {
        // 16-bit sums rarely yield no number: such a part is left out, and with it the means that it spoiled.
        if (!losses.All(double.IsFinite) || !worker.Learned.Select(tensor => tensor.grad!).Concat(worker.Running).All(tensor => tensor.isfinite().all().item<bool>()))
        {
            Console.WriteLine("left out a part");
            worker.CopyRunning(Average);
            return;
        }
        foreach (var (sum, tensor) in sums.Zip(worker.Learned))
            sum.add_(tensor.grad!, alpha: 1.0 / PartsOfStep);
        foreach (var (index, loss) in losses.Index())
            Losses[index] += (loss - Losses[index]) * 0.01;
        Positions += PositionsOfPart;
        Model.Follow(worker.Running, Average.Running, 0.01);
        if (++parts % PartsOfStep != 0)
            return;
        optimizer.Step(sums, rate);
        Model.Follow(model.Learned, Average.Learned, Math.Max(0.002, 1.0 / (optimizer.Steps + 1)));
        foreach (var sum in sums)
            sum.zero_();
    }

    public void Save(string path)
    {
        lock (gate)
        {
            using (var file = new BinaryWriter(File.Create(path + ".new")))
            {
                file.Write(optimizer.Steps);
                file.Write(Positions);
                foreach (var tensor in State)
                    foreach (var number in tensor.data<float>())
                        file.Write(number);
            }
            File.Move(path + ".new", path, overwrite: true);
        }
    }

    public void Load(string path)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        optimizer.Steps = file.ReadInt32();
        Positions = file.ReadInt64();
        foreach (var state in State)
            Model.Read(state, () => file.ReadSingle());
        foreach (var worker in workers)
            worker.CopyRunning(Average);
    }

    /// <summary>A copy of the averaged net, its running means measured anew.</summary>
    public Model Finished()
    {
        Model copy;
        lock (gate)
            copy = Average.Copy();
        var chance = new Random(1);
        using var unlearned = no_grad();
        foreach (var size in files)
        {
            var batch = new Batch(size, 32);
            for (var i = 0; i < 60; i++)
            {
                using var scope = NewDisposeScope();
                // So each batch counts the same.
                copy.Momentum = 1.0 / (i + 1);
                batch.Draw(chance);
                copy.Apply(batch.Input, learns: true, ScalarType.BFloat16);
            }
        }
        return copy;
    }
}
