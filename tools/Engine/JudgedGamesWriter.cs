/*
 * Gathers judged games in byte lists, one list for each column of the file, and writes them behind
 * one head, compressed with gzip. Add appends one game and can be called again for the next; Write
 * comes last, since the head holds the counts. Games and Positions are derived from the lists'
 * lengths, so each position has to add a fixed number of bytes to a list.
 */
using System.IO.Compression;
using Mochuan.Practice.Engine;
using Mochuan.Rules.Model;

namespace Mochuan.Engine;

/// <summary>Writes games as <see cref="JudgedGames"/> reads them. All judgements are given as the side to move sees them.</summary>
sealed class JudgedGamesWriter(int lines)
{
    readonly List<byte> games = [], moves = [], wins = [], leads = [], passes = [], chances = [], points = [], owners = [];

    public int Games => games.Count / 4;

    public int Positions => passes.Count;

    /// <param name="end">Who owned what in the end.</param>
    public void Add(double komi, IReadOnlyList<JudgedPosition> game, Judgement end)
    {
        games.AddRange([(byte)(sbyte)(2 * komi), 0, .. BitConverter.GetBytes((ushort)game.Count)]);
        foreach (var (index, position) in game.Index())
        {
            moves.AddRange(BitConverter.GetBytes((ushort)(position.Played | 1 << 15)));
            wins.AddRange(BitConverter.GetBytes((ushort)Math.Round(position.Win * ushort.MaxValue)));
            leads.AddRange(BitConverter.GetBytes((short)Math.Round(position.Lead * 64)));
            passes.Add(0);
            // Padded with empty moves and then cut, so that each position fills exactly Likeliest
            // entries.
            foreach (var (point, share) in position.Moves.Concat(Enumerable.Repeat((0, 0.0), JudgedGames.Likeliest)).Take(JudgedGames.Likeliest))
            {
                // The root keeps small shares apart: 0.04 gives 0.2 * 255 = 51, where the share
                // itself would give 10.
                chances.Add((byte)Math.Round(Math.Sqrt(share) * byte.MaxValue));
                points.AddRange(BitConverter.GetBytes((ushort)point));
            }
            // The index alone tells the side, so a game must begin with side '1' to move and leave
            // out no position.
            var own = index % 2 == 0 ? '1' : '2';
            // Three points share a byte as digits in base 5: 4, 2 and 0 give 4 + 10 + 0 = 14.
            for (var point = 0; point < lines * lines; point += 3)
                owners.Add((byte)(Owner(point) + 5 * Owner(point + 1) + 25 * Owner(point + 2)));

            int Owner(int point)
            {
                if (point >= lines * lines)
                    return 0;
                var owner = end.Owners[point / lines * BoardSize.BS_MAX + point % lines];
                return owner == '0' ? 2 : owner == own ? 4 : 0;
            }
        }
    }

    public void Write(string path)
    {
        using (var file = new BinaryWriter(new GZipStream(File.Create(path + ".new"), CompressionLevel.Optimal)))
        {
            file.Write("GTD1"u8);
            file.Write([(byte)lines, 1, 0, 0]);
            foreach (var number in new[] { Games, Positions, 0, Positions })
                file.Write(number);
            foreach (var column in new[] { games, moves, wins, leads, passes, chances, points, owners })
                file.Write(column.ToArray());
        }
        // The file is closed by now, so a failure while writing leaves the old one in place.
        File.Move(path + ".new", path, overwrite: true);
    }
}

/// <param name="Moves">Each point with its share of the search, the greatest first.</param>
readonly record struct JudgedPosition(int Played, double Win, double Lead, IReadOnlyList<(int Point, double Share)> Moves);
