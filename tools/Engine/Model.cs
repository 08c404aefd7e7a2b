/*
 * Holds the net's numbers in one flat list, computes its answers from them, and reads and writes
 * its file. The constructor, Save, Load and Apply all depend on the same order of that list: the
 * constructor's calls of Convolution, Norm, Linear and Add fix it, and Apply takes the tensors in
 * that order through Next. A change to a layer must therefore be made in the constructor and in
 * Apply alike. Because Apply keeps its place in a field, a model can serve only one call at a
 * time; threads need copies of their own.
 */
using Mochuan.Practice.Engine.Net;
using TorchSharp;
using static TorchSharp.torch;
using F = TorchSharp.torch.nn.functional;

namespace Mochuan.Engine;

/// <summary>What the net answers: the moves' logits with the pass behind the points, the win's logit, the lead and the owners.</summary>
sealed record Answers(Tensor Moves, Tensor Win, Tensor Lead, Tensor Owners);

/// <summary>The net in the form in which it learns. Its numbers stand in the order of the weights file, which <see cref="NetShape"/> describes.</summary>
sealed class Model
{
    readonly int blocks, channels;
    readonly List<Tensor> all = [];
    int next;

    public Model(int blocks, int channels)
    {
        (this.blocks, this.channels) = (blocks, channels);
        Convolution(channels, Planes.Count, 3);
        Norm(1);
        for (var block = 0; block < blocks; block++)
        {
            Convolution(channels, channels, 3);
            Norm(1);
            Convolution(channels, channels, 3);
            // Later blocks start with a small part of their own beside the sum that they pass on,
            // which keeps the signal from growing with each block.
            Norm(block == 0 ? 1 : 0.2);
            // Starts at zero, so the pooled numbers add nothing until they are learned. The width
            // is doubled because Pooled gives a mean and a maximum for each channel.
            if (NetShape.Pools(block))
                Add(zeros(channels, 2 * channels));
        }
        Convolution(channels, channels, 1);
        Norm(1);
        Linear(NetShape.PointAnswers, channels, 0.3);
        Linear(NetShape.Hidden, 2 * channels + NetShape.LeadInputs, 1);
        Linear(NetShape.BoardAnswers, NetShape.Hidden, 0.1);
    }

    /// <summary>How fast the running means follow.</summary>
    public double Momentum { get; set; } = 0.02;

    public int Blocks => blocks;

    public int Channels => channels;

    /// <summary>Everything that the file holds; running means, which are not learned by steps, among it.</summary>
    public IReadOnlyList<Tensor> All => all;

    public IEnumerable<Tensor> Learned => all.Where(tensor => tensor.requires_grad);

    public IEnumerable<Tensor> Running => all.Where(tensor => !tensor.requires_grad);

    public Model Copy()
    {
        // The random numbers of the new model are all overwritten. Momentum is not copied and
        // starts at its default.
        var copy = new Model(blocks, channels);
        copy.CopyLearned(this);
        copy.CopyRunning(this);
        return copy;
    }

    /// <summary>Also forgets the gradient.</summary>
    public void CopyLearned(Model from)
    {
        // Tensors are paired by their place alone, so both models need the same blocks and
        // channels.
        Follow(from.Learned, Learned, 1);
        foreach (var tensor in Learned)
            tensor.grad?.zero_();
    }

    public void CopyRunning(Model from) => Follow(from.Running, Running, 1);

    public static void Follow(IEnumerable<Tensor> leading, IEnumerable<Tensor> following, double share)
    {
        // Without this, changing a learned tensor in place would be an error. With a share of
        // 0.01, a 0 that follows a 10 becomes 0.1.
        using var fixedNumbers = no_grad();
        foreach (var (target, tensor) in leading.Zip(following))
            if (share == 1)
                tensor.copy_(target);
            else
                tensor.lerp_(target, share);
    }

    public static void Read(Tensor to, Func<float> next)
    {
        using var scope = NewDisposeScope();
        using var fixedNumbers = no_grad();
        // Copies into the existing tensor, so whoever already holds it, such as an optimizer, sees
        // the new numbers.
        to.copy_(tensor([.. Enumerable.Range(0, (int)to.numel()).Select(_ => next())], to.shape));
    }

    /// <summary>Writes the file that <see cref="NetShape"/> describes.</summary>
    public void Save(string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        file.Write("GNET"u8);
        file.Write([NetShape.Version, (byte)blocks, (byte)channels, Planes.Count]);
        // Tensors with several dimensions are rounded to 16 bits, the others keep 32. Load tells
        // them apart by the same test, as the file marks neither type nor shape.
        foreach (var tensor in all)
            foreach (var number in tensor.data<float>())
                if (tensor.dim() > 1)
                    file.Write((Half)number);
                else
                    file.Write(number);
    }

    public static Model Load(string path)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        var head = file.ReadBytes(8);
        if (!head.AsSpan().StartsWith("GNET"u8) || head[4] != NetShape.Version || head[7] != Planes.Count)
            throw new InvalidDataException($"{path} has another form.");
        // The model is built first because its tensors give the shapes and the order for reading
        // the rest.
        var model = new Model(head[5], head[6]);
        foreach (var tensor in model.all)
            Read(tensor, tensor.dim() > 1 ? () => (float)file.ReadHalf() : file.ReadSingle);
        return model;
    }

    /// <summary>
    /// Detached, or the scope of the calling method would free the tensor when it ends.
    /// </summary>
    void Add(Tensor tensor, bool isLearned = true) => all.Add(tensor.DetachFromDisposeScope().requires_grad_(isLearned));

    void Convolution(int outputs, int inputs, int window)
    {
        using var scope = NewDisposeScope();
        // Keeps the spread of the numbers about even from layer to layer: with 64 inputs and a
        // window of 3 the factor is the root of 2 / 576, about 0.059.
        Add(randn(outputs, inputs, window, window) * Math.Sqrt(2.0 / (inputs * window * window)));
    }

    void Norm(double scale)
    {
        Add(full(channels, scale));
        Add(zeros(channels));
        // Scale and shift serve all sizes of the board, but each size has a running mean and
        // variance of its own, in the order of NetShape.Sizes.
        foreach (var _ in NetShape.Sizes)
        {
            Add(zeros(channels), isLearned: false);
            Add(ones(channels), isLearned: false);
        }
    }

    void Linear(int outputs, int inputs, double scale)
    {
        using var scope = NewDisposeScope();
        Add(randn(outputs, inputs) * (scale * Math.Sqrt(2.0 / inputs)));
        Add(zeros(outputs));
    }

    /// <param name="learns">Batches are normalised by themselves, and the running means follow them.</param>
    public Answers Apply(Tensor input, bool learns, ScalarType type = ScalarType.Float32)
    {
        next = 0;
        // The width of the board must be one of NetShape.Sizes, since this index picks the running
        // means in Normal.
        var size = Array.IndexOf(NetShape.Sizes, (int)input.shape[^1]);
        var x = Normal(First(input, type), size, learns).relu();
        for (var block = 0; block < blocks; block++)
        {
            var middle = Normal(Convolve(x), size, learns).relu();
            var sum = Normal(Convolve(middle), size, learns) + x;
            // One number for each channel, spread over all points: so a block can react to the
            // whole board, beyond the reach of its windows.
            if (NetShape.Pools(block))
                sum += F.linear(Pooled(middle), Next().to_type(type)).unsqueeze(2).unsqueeze(3);
            x = sum.relu();
        }
        var head = Normal(Convolve(x), size, learns).relu();
        // The matrix is used as a window of 1, so each point is answered by the same numbers. From
        // here on the sums are in 32 bits, whatever the type of the blocks.
        var points = F.conv2d(head.to_type(ScalarType.Float32), Next().unsqueeze(2).unsqueeze(3), Next()).flatten(2);
        var owners = points.select(1, 1).tanh();
        // The owners, from -1 to 1 each, are summed to a first lead. Komi is read at one point, as
        // its plane is taken to be the same everywhere.
        var lead = owners.sum(1) + input.select(1, Planes.Komi).flatten(1).select(1, 0) * Planes.KomiScale;
        // The lead goes in twice: scaled for its size, and through tanh, which is steep near zero
        // and so tells close games apart.
        Tensor[] whole = [Pooled(head).to_type(ScalarType.Float32), (lead / NetShape.LeadScale).unsqueeze(1), (lead / NetShape.CloseLead).tanh().unsqueeze(1)];
        var hidden = F.linear(cat(whole, 1), Next(), Next()).relu();
        var board = F.linear(hidden, Next(), Next());
        return new Answers(cat([points.select(1, 0), board.narrow(1, 0, 1)], 1), board.select(1, 1), lead + board.select(1, 2) * NetShape.LeadScale, owners);
    }

    Tensor Next() => all[next++];

    /// <summary>The library leaves out planes behind the last multiple of 16, so empty ones are added.</summary>
    Tensor First(Tensor input, ScalarType type)
    {
        // The pairs run from the last dimension backwards, so only the third one, the planes,
        // grows. 20 planes get 15 - 35 % 16 = 12 more and become 32; 32 get none.
        long[] missing = [0, 0, 0, 0, 0, 15 - (Planes.Count + 15) % 16];
        return F.conv2d(F.pad(input, missing).to_type(type), F.pad(Next(), missing).to_type(type), padding: [1, 1]);
    }

    Tensor Convolve(Tensor x)
    {
        var weights = Next();
        return F.conv2d(x, weights.to_type(x.dtype), padding: [weights.shape[2] / 2, weights.shape[2] / 2]);
    }

    Tensor Normal(Tensor x, int size, bool learns)
    {
        var (scale, shift) = (Next(), Next());
        var mean = all[next + 2 * size];
        var variance = all[next + 2 * size + 1];
        // Steps over the means of all sizes, not just the one used, so that the next layer finds
        // its own tensors.
        next += 2 * NetShape.Sizes.Length;
        return F.batch_norm(x, mean, variance, scale, shift, learns, Momentum, NetShape.VarianceFloor);
    }

    static Tensor Pooled(Tensor x) => cat([x.mean([2, 3]), x.amax([2, 3])], 1);
}
