namespace Mochuan.Rules.Model;

/// <summary>Twelve pages on nine lines, from the first stone to the end of a game. An answer is a number or a point.</summary>
static class BeginnerCourse
{
    public static IEnumerable<string> Problems =>
    [
        Page(StrUtil.GetStr("棋子有黑白两色，下在交叉点上。"), "AB[cc]AW[gg]"),
        Page(StrUtil.GetStr("黑棋先下，之后双方轮流落子。"), "AB[gc][gg]AW[cg]LB[gc:1][cg:2][gg:3]SE[W]"),
        Page(StrUtil.GetStr("与棋子直线相邻的空点叫作气。"), $"AB[ee]TR[ed][de][fe][ef]EX[dd:{StrUtil.GetStr("斜对角的点不是气。")}]"),
        Page(StrUtil.GetStr("角上的黑子有几口气？"), "AB[aa]AQ[2]"),
        Page(StrUtil.GetStr("相连的棋子共用气。这两颗黑子有几口气？"), "AB[de][ee]AQ[6]"),
        Page(StrUtil.GetStr("没有气的棋子要被提走。请提掉白子。"), "AB[ed][de][fe]AW[ee]AQ[ef]SE[B]"),
        Page(StrUtil.GetStr("请提掉边上的两颗白子。"), "AB[ca][db][eb]AW[da][ea]AQ[fa]SE[B]"),
        Page(StrUtil.GetStr("不能下在没有气的地方，除非能提子。"), "AW[ed][de][fe][ef]MA[ee]SE[B]"),
        Page(StrUtil.GetStr("请提掉只剩一口气的白子。白棋不能马上提回，这叫打劫。"), "AB[dd][ce][df]AW[ed][fe][ef][de]AQ[ee]SE[B]"),
        Page(StrUtil.GetStr("被一方棋子围住的空点叫作眼。"), "AB[ba][ab][bb]TR[aa]"),
        Page(StrUtil.GetStr("有两只眼的棋是活棋。请做出两只眼。"), "AB[ab][bb][cb][db][da]AW[ac][bc][cc][dc][ec][eb][ea]AQ[ba]SE[B]"),
        Page(StrUtil.GetStr("双方都停一手，对局就结束，数棋子和围住的空点。黑棋共有多少？"),
            $"AB{Wall('e')}AW{Wall('f')}AQ[45]EX[ee:{StrUtil.GetStr("数得多的一方获胜。黑棋先下，所以要贴目给白棋。")}]"),
    ];

    static string Page(string comment, string position) => $"SZ[9]C[[2f5446]{comment}[-]]{position}";

    static string Wall(char column) => string.Concat("abcdefghi".Select(row => $"[{column}{row}]"));
}
