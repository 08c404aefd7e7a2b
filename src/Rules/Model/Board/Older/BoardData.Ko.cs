namespace Mochuan.Rules.Model;

public sealed partial class BoardData
{
    /// <summary>Takes the group of this colour at a point off the board if it has no liberty, unless it is the ko. The number taken.</summary>
    public int TryToTakeSide(int x, int y, StoneColor stone)
    {
        if (!IsOnBoard(x, y) || !IsPlayer(stone) || cells[y, x].stone != stone || HasLiberty(x, y, 0, out var stones) || stones == 1 && found[0] == ko)
            return 0;
        TakeFound(stones);
        return stones;
    }

    public bool hasKo => ko >= 0;

    public void SetKo(int x, int y) => ko = Point(x, y);

    public void ResetKo() => ko = -1;
}
