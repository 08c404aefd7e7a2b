using Mochuan.Practice.Engine.Net;

namespace Mochuan.Tests.Practice.Engine;

public sealed class PlanesTests
{
    /// <summary>Black moves. X and O are the stones, and the letters the expected marks on the plane: what is marked counts as a stone of the side named.</summary>
    static readonly (string Case, int Plane, string[] Rows, string Marked)[] Cases =
    [
        ("a ladder runs to the edge", Planes.Caught, [".........", "..X......", ".XOX.....", "..O......", "..X......", ".........", ".........", ".........", "........."], "C7 C6"),
        ("its first move is the one on the open side", Planes.Catching, [".........", "..X......", ".XOX.....", ".XO......", ".........", ".........", ".........", ".........", "........."], "C5"),
        ("a stone in its way saves the chain", Planes.Caught, [".........", "..X......", ".XOX.....", ".XO......", ".........", ".........", "..O.O....", "...O.....", "........."], ""),
        ("one liberty, and no way out", Planes.Lost, ["XO.......", ".O.......", "O........", ".........", ".........", ".........", ".........", ".........", "........."], "A9"),
        ("a chain in check that takes the stone that holds it", Planes.Lost, ["XOX......", ".OX......", "OX.......", ".........", ".........", ".........", ".........", ".........", "........."], ""),
    ];

    [Fact]
    public void LaddersAreRead()
    {
        foreach (var (name, plane, rows, marked) in Cases)
        {
            var position = Read(rows);
            var found = new float[Planes.Count * position.Pass];
            new Planes(position.Size).Write(position, found);
            var points = Enumerable.Range(0, position.Pass).Where(point => found[plane * position.Pass + point] == 1);
            Assert.Equal((name, marked), (name, string.Join(' ', points.Select(point => $"{(char)('A' + point % 9)}{9 - point / 9}"))));
        }
    }

    static Position Read(string[] rows)
    {
        var position = new Position(rows.Length);
        foreach (var (point, stone) in string.Concat(rows).Index())
            position.Stones[point] = stone switch { 'X' => Stones.Black, 'O' => Stones.White, _ => Stones.Empty };
        return position;
    }
}
