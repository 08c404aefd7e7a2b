namespace Mochuan.Practice.Engine;

/// <summary>Where the two sides meet.</summary>
static class Borders
{
    /// <summary>
    /// No side can push into the other's territory any more: whatever is not a living stone is enclosed by one side,
    /// or is an empty point between stones of both, which is worth nothing.
    /// </summary>
    public static bool AreClosed(string position, string owners, int boardSize)
    {
        const int black = 1, white = 2, both = black | white;
        // Of each open point, the sides that it borders on.
        var beside = new Dictionary<int, int>();
        for (var point = 0; point < position.Length; point++)
            if (IsOnBoard(point) && SideAt(point) == 0)
                beside[point] = Around(point).Aggregate(0, (sides, next) => sides | SideAt(next));

        var seen = new HashSet<int>();
        foreach (var first in beside.Keys.Where(seen.Add))
        {
            List<int> area = [first];
            for (var i = 0; i < area.Count; i++)
                area.AddRange(Around(area[i]).Where(next => beside.ContainsKey(next) && seen.Add(next)));
            var sides = area.Aggregate(0, (all, point) => all | beside[point]);
            if (sides == 0 || (sides == both && area.Exists(point => beside[point] != both || position[point] != '0')))
                return false;
        }
        return true;

        int SideAt(int point) => position[point] == '0' || owners[point] != position[point] ? 0 : position[point] == '1' ? black : white;

        bool IsOnBoard(int point) => point % BoardSize.BS_MAX < boardSize && point / BoardSize.BS_MAX < boardSize;

        IEnumerable<int> Around(int point)
        {
            if (point % BoardSize.BS_MAX > 0)
                yield return point - 1;
            if (point % BoardSize.BS_MAX < boardSize - 1)
                yield return point + 1;
            if (point >= BoardSize.BS_MAX)
                yield return point - BoardSize.BS_MAX;
            if (point / BoardSize.BS_MAX < boardSize - 1)
                yield return point + BoardSize.BS_MAX;
        }
    }
}
