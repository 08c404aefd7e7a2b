namespace Mochuan.Practice.Engine.Net;

/// <summary>The weights of a trained net, ready for play. Threads share it; each has its own <see cref="NetReader"/>.</summary>
public sealed class GoNet
{
    static readonly Lazy<GoNet>[] Trained = [.. NetShape.Sizes.Select(size => new Lazy<GoNet>(() => new(typeof(GoNet).Assembly.GetManifestResourceStream($"GoNet{size}.weights")!)))];

    /// <param name="stream">Weights as <see cref="NetShape"/> describes them.</param>
    public GoNet(Stream stream)
    {
        using var file = new WeightsFile(stream);
        Channels = file.Channels;
        InputChannels = (file.Planes + TileConvolution.ChannelStep - 1) / TileConvolution.ChannelStep * TileConvolution.ChannelStep;
        Entry = new TileConvolution(InputChannels, Channels, file.Convolution(Channels, file.Planes, InputChannels));
        EntryNorm = new Norm(file);
        Blocks = new Block[file.Blocks];
        for (var block = 0; block < Blocks.Length; block++)
            Blocks[block] = new Block(file, NetShape.Pools(block));
        Head = file.Transposed(Channels, Channels);
        HeadNorm = new Norm(file);
        (PointWeights, PointBiases) = (file.Halves(NetShape.PointAnswers * Channels), file.Numbers(NetShape.PointAnswers));
        (HiddenWeights, HiddenBiases) = (file.Halves(NetShape.Hidden * (2 * Channels + NetShape.LeadInputs)), file.Numbers(NetShape.Hidden));
        (BoardWeights, BoardBiases) = (file.Halves(NetShape.BoardAnswers * NetShape.Hidden), file.Numbers(NetShape.BoardAnswers));
    }

    /// <summary>Each size has the net that has won most games there.</summary>
    public static GoNet TrainedFor(int size) => Trained[NetShape.Nearest(size)].Value;

    internal int Channels { get; }

    /// <summary>The planes, and empty ones up to what convolutions can take.</summary>
    internal int InputChannels { get; }

    internal TileConvolution Entry { get; }

    internal Norm EntryNorm { get; }

    internal Block[] Blocks { get; }

    /// <summary>By input and output.</summary>
    internal float[] Head { get; }

    internal Norm HeadNorm { get; }

    internal float[] PointWeights { get; }

    internal float[] PointBiases { get; }

    internal float[] HiddenWeights { get; }

    internal float[] HiddenBiases { get; }

    internal float[] BoardWeights { get; }

    internal float[] BoardBiases { get; }

    /// <summary>What a convolution's sums are multiplied with, and what is added, for each channel. It differs with the size of the board.</summary>
    internal sealed class Norm
    {
        readonly float[][] scales, shifts;

        public Norm(WeightsFile file)
        {
            var (scale, shift) = (file.Numbers(file.Channels), file.Numbers(file.Channels));
            scales = new float[NetShape.Sizes.Length][];
            shifts = new float[NetShape.Sizes.Length][];
            for (var size = 0; size < scales.Length; size++)
            {
                var (mean, variance) = (file.Numbers(file.Channels), file.Numbers(file.Channels));
                scales[size] = [.. scale.Zip(variance, (factor, spread) => factor / MathF.Sqrt(spread + NetShape.VarianceFloor))];
                shifts[size] = [.. shift.Select((term, channel) => term - mean[channel] * scales[size][channel])];
            }
        }

        public float[] Scales(int size) => scales[NetShape.Nearest(size)];

        public float[] Shifts(int size) => shifts[NetShape.Nearest(size)];
    }

    internal sealed class Block(WeightsFile file, bool pools)
    {
        public TileConvolution First { get; } = new(file.Channels, file.Channels, file.Convolution(file.Channels, file.Channels, file.Channels));

        public Norm FirstNorm { get; } = new(file);

        public TileConvolution Second { get; } = new(file.Channels, file.Channels, file.Convolution(file.Channels, file.Channels, file.Channels));

        public Norm SecondNorm { get; } = new(file);

        /// <summary>From the means and greatest values of the channels to what is added to each; null in blocks that look at no whole board.</summary>
        public float[]? Pooled { get; } = pools ? file.Halves(2 * file.Channels * file.Channels) : null;
    }
}
