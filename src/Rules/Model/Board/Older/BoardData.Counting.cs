using static Mochuan.Rules.Model.BoardCellPrisonerStatus;

namespace Mochuan.Rules.Model;

/// <summary>Counting a finished position, with dead stones marked by hand. Totals are in hundredths of a point.</summary>
public sealed partial class BoardData
{
    /// <summary>Counts every stone as alive, and gives every empty region to the colour that surrounds it.</summary>
    public void StartCounting()
    {
        foreach (var (_, _, cell) in Points())
            cell.prisonerStatus = cell.stone switch
            {
                StoneColor.SC_BLACK => BCPS_BLACK_STONE,
                StoneColor.SC_WHITE => BCPS_WHITE_STONE,
                _ => BCPS_NONE,
            };
        FindOwners();
    }

    /// <summary>
    /// Marks the stones tapped dead, or alive again, with all of their kind that only empty points part from them. A tap
    /// on an empty region makes it neutral, or gives it back to its owner.
    /// </summary>
    public bool EditPrisoner(int x, int y)
    {
        if (!IsOnBoard(x, y))
            return false;
        var root = cells[y, x].prisonerStatus;
        foreach (var cell in Region(x, y, status => status == root || root != BCPS_NEITHER && IsSpace(status), out _))
            cell.prisonerStatus = (root, cell.prisonerStatus) switch
            {
                (BCPS_BLACK_STONE, BCPS_BLACK_STONE) => BCPS_WHITE_PRISONER,
                (BCPS_WHITE_STONE, BCPS_WHITE_STONE) => BCPS_BLACK_PRISONER,
                (BCPS_WHITE_PRISONER, BCPS_WHITE_PRISONER) => BCPS_BLACK_STONE,
                (BCPS_BLACK_PRISONER, BCPS_BLACK_PRISONER) => BCPS_WHITE_STONE,
                (BCPS_NEITHER, _) => BCPS_NONE,
                _ when IsSpace(root) => BCPS_NEITHER,
                _ => BCPS_NONE,
            };
        FindOwners();
        return true;
    }

    /// <summary>Area counting under the Chinese rule, otherwise territory with prisoners. White's total holds the komi.</summary>
    public void ManualCalculate(out int blackPoints, out int whitePoints, out int totalKomi)
    {
        var rule = GameRuleDefine.GetRule(chineseRule);
        (blackPoints, whitePoints) = (blackTaken * rule.takenWeight, whiteTaken * rule.takenWeight);
        foreach (var (_, _, cell) in Points())
        {
            var points = cell.prisonerStatus switch
            {
                BCPS_BLACK_STONE or BCPS_WHITE_STONE => rule.stoneWeight,
                BCPS_BLACK_SPACE or BCPS_WHITE_SPACE => rule.areaWeight,
                BCPS_BLACK_PRISONER or BCPS_WHITE_PRISONER => rule.areaWeight + rule.takenWeight,
                _ => 0,
            };
            if (Owner(cell.prisonerStatus) == StoneColor.SC_BLACK)
                blackPoints += points;
            else
                whitePoints += points;
        }
        totalKomi = handicap == 0 && komi == 0 ? rule.defaultKomi : komi + (rule.returnHalfHandicap ? handicap * 50 : 0);
        whitePoints += totalKomi;
    }

    /// <summary>Counting is over: no point counts as anything.</summary>
    public void UnmarkCalculate()
    {
        foreach (var cell in cells)
            cell.prisonerStatus = BCPS_NONE;
    }

    /// <summary>Gives each empty region to the one colour around it, if it is one.</summary>
    void FindOwners()
    {
        foreach (var (_, _, cell) in Points())
            if (IsSpace(cell.prisonerStatus))
                cell.prisonerStatus = BCPS_NONE;
        foreach (var (x, y, cell) in Points())
        {
            if (cell.prisonerStatus != BCPS_NONE)
                continue;
            var region = Region(x, y, status => status == BCPS_NONE, out var border);
            foreach (var space in region)
                space.prisonerStatus = border switch
                {
                    StoneColor.SC_BLACK => BCPS_BLACK_SPACE,
                    StoneColor.SC_WHITE => BCPS_WHITE_SPACE,
                    _ => BCPS_NONE,
                };
        }
    }

    static bool IsSpace(BoardCellPrisonerStatus status) => status is BCPS_NONE or BCPS_BLACK_SPACE or BCPS_WHITE_SPACE;

    static StoneColor Owner(BoardCellPrisonerStatus status) => status switch
    {
        BCPS_BLACK_STONE or BCPS_BLACK_SPACE or BCPS_BLACK_PRISONER => StoneColor.SC_BLACK,
        BCPS_WHITE_STONE or BCPS_WHITE_SPACE or BCPS_WHITE_PRISONER => StoneColor.SC_WHITE,
        _ => StoneColor.SC_NONE,
    };

    IEnumerable<(int x, int y, BoardCell cell)> Points()
    {
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                yield return (x, y, cells[y, x]);
    }

    /// <summary>Flood fill: the connected points whose status is accepted, and the colours that border them.</summary>
    List<BoardCell> Region(int x, int y, Func<BoardCellPrisonerStatus, bool> enters, out StoneColor border)
    {
        border = StoneColor.SC_NONE;
        var region = new List<BoardCell>();
        var seen = new HashSet<(int x, int y)> { (x, y) };
        var open = new Stack<(int x, int y)>(seen);
        while (open.TryPop(out var point))
        {
            var cell = cells[point.y, point.x];
            if (!enters(cell.prisonerStatus))
            {
                border |= Owner(cell.prisonerStatus);
                continue;
            }
            region.Add(cell);
            foreach (var (stepX, stepY) in Directions)
            {
                var next = (x: point.x + stepX, y: point.y + stepY);
                if (IsOnBoard(next.x, next.y) && seen.Add(next))
                    open.Push(next);
            }
        }
        return region;
    }
}
