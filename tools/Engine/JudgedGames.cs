using System.IO.Compression;
using System.Runtime.InteropServices;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Engine;

/// <summary>A file of games whose positions a strong engine has judged. All judgements are those of the side to move.</summary>
/// <remarks>
/// Inside the gzip, little-endian columns follow each other: "GTD1", u8 lines, u8 rules, u16 0, u32 games, positions, set-up stones and searched positions;
/// for each game i8 komi * 2, u8 set-up stones and u16 moves; u16 set-up points; then for each position u16 move (bits 0-8, 511 a pass), u16 win / 65535,
/// i16 lead * 64, u8 pass, 12 u8 probabilities as (b / 255)², 12 u16 points, and the owners in five steps, three points a byte.
/// </remarks>
sealed class JudgedGames
{
    public const int Likeliest = 12;

    /// <summary>One game in so many is never trained on.</summary>
    const int HeldOut = 10;

    static readonly float[] Owners = [-0.96f, -0.45f, 0, 0.45f, 0.96f];

    readonly int positions, ownerBytes;
    readonly (int First, int Moves, int SetUp, int SetUpCount, float Komi)[] games;
    readonly ushort[] setUp;
    readonly byte[] data;
    readonly int moves, wins, leads, passes, probabilities, points, owners;

    public JudgedGames(string path)
    {
        using (var file = new GZipStream(File.OpenRead(path), CompressionMode.Decompress))
        using (var all = new MemoryStream())
        {
            file.CopyTo(all);
            data = all.ToArray();
        }
        Lines = data[4];
        var (count, setUpCount) = (BitConverter.ToInt32(data, 8), BitConverter.ToInt32(data, 16));
        positions = BitConverter.ToInt32(data, 12);
        ownerBytes = (Lines * Lines + 2) / 3;
        games = new (int, int, int, int, float)[count];
        var (first, stones) = (0, 0);
        for (var i = 0; i < count; i++)
        {
            var at = 24 + 4 * i;
            games[i] = (first, BitConverter.ToUInt16(data, at + 2), stones, data[at + 1], (sbyte)data[at] / 2f);
            first += games[i].Moves;
            stones += data[at + 1];
        }
        setUp = MemoryMarshal.Cast<byte, ushort>(data.AsSpan(24 + 4 * count, 2 * setUpCount)).ToArray();
        moves = 24 + 4 * count + 2 * setUpCount;
        wins = moves + 2 * positions;
        leads = wins + 2 * positions;
        passes = leads + 2 * positions;
        probabilities = passes + positions;
        points = probabilities + Likeliest * positions;
        owners = points + 2 * Likeliest * positions;
        if (first != positions || owners + ownerBytes * positions != data.Length)
            throw new InvalidDataException($"{path} is not whole.");
    }

    public int Lines { get; }

    public int Positions => positions;

    /// <summary>All files of a folder: those of each board size together, the smallest first.</summary>
    public static JudgedGames[][] ReadAll(string folder) =>
        [.. Directory.GetFiles(folder, "*.gz").Order().Select(path => new JudgedGames(path)).GroupBy(file => file.Lines).OrderBy(size => size.Key).Select(size => size.ToArray())];

    /// <summary>Sets up any position of the games that are trained on, or of the others. Tells its number.</summary>
    public int Draw(Random chance, bool heldOut, Position position)
    {
        while (true)
        {
            var index = chance.Next(positions);
            var game = GameOf(index);
            if (game % HeldOut == 0 != heldOut)
                continue;
            SetUp(game, index, position);
            return index;
        }
    }

    int GameOf(int index)
    {
        var (low, high) = (0, games.Length - 1);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (games[middle].First <= index)
                low = middle;
            else
                high = middle - 1;
        }
        return low;
    }

    void SetUp(int number, int index, Position position)
    {
        var game = games[number];
        position.Clear();
        position.Komi = game.Komi;
        for (var i = 0; i < game.SetUpCount; i++)
            position.Stones[setUp[game.SetUp + i]] = Stones.Black;
        if (game.SetUpCount > 0)
            position.ToMove = Stones.White;
        for (var i = game.First; i < index; i++)
        {
            var move = BitConverter.ToUInt16(data, moves + 2 * i) & 511;
            position.Play(move == 511 ? position.Pass : move);
        }
    }

    public float Win(int index) => BitConverter.ToUInt16(data, wins + 2 * index) / 65535f;

    public float Lead(int index) => BitConverter.ToInt16(data, leads + 2 * index) / 64f;

    /// <summary>The likeliest moves; together they make 1.</summary>
    public void Moves(int index, Span<float> to, ReadOnlySpan<short> view)
    {
        to.Clear();
        to[Lines * Lines] = Square(data[passes + index]);
        for (var i = Likeliest * index; i < Likeliest * (index + 1) && data[probabilities + i] > 0; i++)
            to[view[BitConverter.ToUInt16(data, points + 2 * i)]] = Square(data[probabilities + i]);
        var sum = 0f;
        foreach (var chance in to)
            sum += chance;
        foreach (ref var chance in to)
            chance /= sum;

        static float Square(byte root) => root * root / (255f * 255);
    }

    public void OwnersOf(int index, Span<float> to, ReadOnlySpan<short> view)
    {
        var at = owners + ownerBytes * index;
        for (var point = 0; point < to.Length; point++)
        {
            int three = data[at + point / 3];
            to[view[point]] = Owners[(point % 3) switch { 0 => three % 5, 1 => three / 5 % 5, _ => three / 25 }];
        }
    }
}
