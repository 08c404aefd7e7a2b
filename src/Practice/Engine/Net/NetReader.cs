/*
 * Runs the net on a batch of boards and turns its last layer into move, owner, win and lead
 * numbers. Read lays out the positions with Write, sends all boards through the entry layer and
 * the blocks together, then has Answer finish them one by one. Numbers lie board by board and
 * point by point, with a point's channels side by side; the slices and vector casts count on this.
 * The buffers are made once and overwritten by each call, so calls must not overlap.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Mochuan.Practice.Engine.Net;

/// <summary>Has the net look at positions, several at once. It holds the memory that this takes, so each thread has its own.</summary>
public sealed class NetReader
{
    readonly GoNet net;
    readonly int size, area, channels;
    readonly Planes writer;
    readonly TileSpace space = new();
    /// <summary>
    /// planes holds a single position, plane after plane, while input holds the whole batch. first
    /// and second take turns as a layer's source and target. pool ends in two extra places that
    /// only Answer fills.
    /// </summary>
    readonly float[] planes, input, first, second, shifts, pool;

    /// <param name="most">So many positions fit in at once.</param>
    public NetReader(GoNet net, int size, int most)
    {
        (this.net, this.size, area, channels) = (net, size, size * size, net.Channels);
        writer = new Planes(size);
        planes = new float[Planes.Count * area];
        input = new float[most * area * net.InputChannels];
        first = new float[most * area * channels];
        second = new float[first.Length];
        shifts = new float[most * channels];
        pool = new float[2 * channels + NetShape.LeadInputs];
    }

    /// <summary>
    /// Takes no more positions than the constructor made room for, all of the reader's size, and
    /// fills one given answer for each.
    /// </summary>
    public void Read(ReadOnlySpan<Position> positions, ReadOnlySpan<NetAnswer> answers)
    {
        for (var board = 0; board < positions.Length; board++)
            Write(positions[board], input.AsSpan(board * area * net.InputChannels));
        var length = positions.Length * area * channels;
        var x = first.AsSpan(0, length);
        var middle = second.AsSpan(0, length);

        SetShifts(net.EntryNorm);
        net.Entry.Apply(input.AsSpan(0, positions.Length * area * net.InputChannels), x, size, net.EntryNorm.Scales(size), shifts, default, space);
        foreach (var block in net.Blocks)
        {
            SetShifts(block.FirstNorm);
            block.First.Apply(x, middle, size, block.FirstNorm.Scales(size), shifts, default, space);
            // Must come before the pooled terms are added, as it wipes those that an earlier block
            // left in shifts.
            SetShifts(block.SecondNorm);
            if (block.Pooled is { } weights)
                for (var board = 0; board < positions.Length; board++)
                {
                    // Each board is pooled alone and changes only its own shifts. Dot takes its
                    // length from the weights, so the two extra places of pool stay out.
                    Pool(middle.Slice(board * area * channels, area * channels));
                    for (var channel = 0; channel < channels; channel++)
                        shifts[board * channels + channel] += Products.Dot(weights.AsSpan(channel * 2 * channels, 2 * channels), pool);
                }
            // x is both what is added and where the result goes, so the block's input has to
            // survive until here; that is why the first layer writes to middle.
            block.Second.Apply(middle, x, size, block.SecondNorm.Scales(size), shifts, x, space);
        }

        // A 1x1 convolution is a plain matrix product with one row for each point of the batch.
        // The loop below then applies the norm and the relu.
        Products.Multiply(x, net.Head, middle, channels, channels);
        var scales = Lanes(net.HeadNorm.Scales(size));
        var terms = Lanes(net.HeadNorm.Shifts(size));
        for (var point = 0; point < length; point += channels)
        {
            var head = Lanes(middle.Slice(point, channels));
            for (var lane = 0; lane < head.Length; lane++)
                head[lane] = Vector.Max(head[lane] * scales[lane] + terms[lane], default);
        }
        for (var board = 0; board < positions.Length; board++)
            Answer(middle.Slice(board * area * channels, area * channels), positions[board], answers[board]);

        void SetShifts(GoNet.Norm norm)
        {
            for (var board = 0; board < shifts.Length; board += channels)
                norm.Shifts(size).CopyTo(shifts, board);
        }
    }

    /// <summary>The planes of a position, with those of a point side by side.</summary>
    void Write(Position position, Span<float> to)
    {
        writer.Write(position, planes);
        for (var point = 0; point < area; point++)
        {
            var side = to.Slice(point * net.InputChannels, Planes.Count);
            // Turns plane after plane into point by point: on 19x19, plane 9 of point 40 moves
            // from 9 * 361 + 40 = 3289 to place 9 of that point's row.
            for (var plane = 0; plane < side.Length; plane++)
                side[plane] = planes[plane * area + point];
        }
    }

    /// <summary>The mean and the greatest value of each channel.</summary>
    void Pool(ReadOnlySpan<float> board)
    {
        var values = MemoryMarshal.Cast<float, Vector<float>>(board);
        var means = Lanes(pool.AsSpan(0, channels));
        var greatest = Lanes(pool.AsSpan(channels, channels));
        for (var lane = 0; lane < means.Length; lane++)
        {
            // Nothing is negative after a layer.
            Vector<float> sum = default, most = default;
            // Steps from point to point within the same channels: 32 channels in vectors of 8 make
            // 4 lanes, so lane 1 reads vectors 1, 5, 9 and so on.
            for (var place = lane; place < values.Length; place += means.Length)
            {
                sum += values[place];
                most = Vector.Max(most, values[place]);
            }
            (means[lane], greatest[lane]) = (sum / area, most);
        }
    }

    void Answer(ReadOnlySpan<float> head, Position position, NetAnswer answer)
    {
        // Becomes the komi of the side to move plus all owners. For White with komi 7.5 and owners
        // adding up to -2 it is 5.5, and the first extra input is 5.5 / 20 = 0.275.
        var lead = position.ToMove == Stones.White ? position.Komi : -position.Komi;
        for (var point = 0; point < area; point++)
        {
            var features = head.Slice(point * channels, channels);
            answer.Moves[point] = Products.Dot(net.PointWeights.AsSpan(0, channels), features) + net.PointBiases[0];
            answer.Owners[point] = MathF.Tanh(Products.Dot(net.PointWeights.AsSpan(channels), features) + net.PointBiases[1]);
            lead += answer.Owners[point];
        }
        Pool(head);
        (pool[^2], pool[^1]) = (lead / NetShape.LeadScale, MathF.Tanh(lead / NetShape.CloseLead));
        Span<float> hidden = stackalloc float[NetShape.Hidden];
        for (var i = 0; i < hidden.Length; i++)
            hidden[i] = MathF.Max(0, Products.Dot(net.HiddenWeights.AsSpan(i * pool.Length, pool.Length), pool) + net.HiddenBiases[i]);
        answer.Moves[area] = Board(0, hidden);
        answer.Win = 1 / (1 + MathF.Exp(-Board(1, hidden)));
        answer.Lead = lead + Board(2, hidden) * NetShape.LeadScale;

        float Board(int row, ReadOnlySpan<float> hidden) => Products.Dot(net.BoardWeights.AsSpan(row * NetShape.Hidden, NetShape.Hidden), hidden) + net.BoardBiases[row];
    }

    /// <summary>
    /// The cast drops floats that do not fill a vector, so the channels must be a multiple of the
    /// vector's width.
    /// </summary>
    static Span<Vector<float>> Lanes(Span<float> numbers) => MemoryMarshal.Cast<float, Vector<float>>(numbers);
}
