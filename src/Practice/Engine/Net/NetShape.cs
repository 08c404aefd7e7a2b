namespace Mochuan.Practice.Engine.Net;

/// <summary>What the net computes, and how its weights file is laid out.</summary>
/// <remarks>
/// <para>
/// The file begins with the bytes "GNET", then one byte each: version (1), blocks, channels C, input planes. Then come the numbers, little-endian,
/// in the order in which they are used: matrices and convolutions as 16-bit floats, [output][input][row][column]; everything else as 32-bit floats.
/// </para>
/// <para>
/// A norm is: scale[C], shift[C], and for each of <see cref="Sizes"/> a mean[C] and a variance[C].
/// It turns a channel's x into (x - mean) / sqrt(variance + <see cref="VarianceFloor"/>) * scale + shift, so it can be folded into the convolution before it.
/// A board of another size uses the nearest one's. 3x3 convolutions see zeros beyond the edge and have no biases.
/// pool(x) is the mean of each channel over all points, then the greatest value of each.
/// </para>
/// <code>
/// x = relu(norm(conv3x3(planes)))                            weights [C][planes][3][3], norm
/// for each block:
///     m = relu(norm(conv3x3(x)))                             weights [C][C][3][3], norm
///     x = relu(norm(conv3x3(m)) + x + P pool(m))             weights [C][C][3][3], norm, and P [C][2C] only in blocks that <see cref="Pools"/>
/// h = relu(norm(conv1x1(x)))                                 weights [C][C], norm
/// for each point: move, owner = Q h + q                      Q [2][C], q [2]
/// owner = tanh(owner)                                        1: the side to move will own it
/// s = sum of the owners + komi of the side to move           plus for White, minus for Black
/// g = relu(R (pool(h), s / 20, tanh(s / 4)) + r)             R [64][2C + 2], r [64]
/// pass, win, more = T g + t                                  T [3][64], t [3]
/// </code>
/// <para>
/// The chances of the moves are softmax(move of each point, pass), over allowed moves only; the chance to win is 1 / (1 + exp(-win));
/// the lead in points is s + 20 more. All is seen by the side to move.
/// </para>
/// </remarks>
public static class NetShape
{
    public const byte Version = 1;

    public const int PointAnswers = 2, BoardAnswers = 3, Hidden = 64, LeadInputs = 2;

    public const float VarianceFloor = 1e-5f, LeadScale = 20, CloseLead = 4;

    public static readonly int[] Sizes = [9, 13, 19];

    /// <summary>The place among them of the size that comes nearest to this one.</summary>
    public static int Nearest(int size) => Array.IndexOf(Sizes, Sizes.MinBy(known => Math.Abs(known - size)));

    /// <summary>Every second block learns from the whole board.</summary>
    public static bool Pools(int block) => block % 2 == 1;
}
