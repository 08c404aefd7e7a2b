using Mochuan.Client.App;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Runtime;

namespace Mochuan.Gallery;

/// <summary>The replay page with made-up records.</summary>
static class ReplaySamples
{
    public const string Opening = ";B[pd];W[dp];B[pq];W[dd];B[qk];W[nc];B[pf];W[pb];B[qc];W[kc];B[fq];W[cn];B[jp];W[po];B[qo];W[qn];B[qp];W[pm]";
    public const string Commented = Opening + "C[白棋在右边虚枷一手，先安定自己。黑棋要决定是守下边，还是先挂左上角。]"
        + "(;B[nq];W[ok];B[cf];W[fc])(;B[cf];W[nq];B[op]C[先挂角，下边会被白棋逼住。])(;B[ol];W[om];B[nl]C[直接攻击，稍显勉强。])";

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["replay"] = () => Show(Opening),
        ["replay-commentary"] = () => Show(Commented, gameType: 5, page => page.Try.GoTo(18)),
        ["replay-try"] = () => Show(Commented, gameType: 5, page =>
        {
            page.Try.GoTo(18);
            page.Try.PutStone(16, 13);
            page.Try.PutStone(10, 14);
        }),
        ["replay-wait"] = () =>
        {
            Show(Opening);
            WaitView.Show(new(60, StrUtil.GetStr("分析中"))).SetQueue(3);
        },
        ["replay-captures"] = () => Show(";B[ee];W[ed];B[dd];W[de];B[fd];W[ef];B[ec]", header: "SZ[9]RL[2]RN[13]RE[B+R]"),
        ["replay-daggers"] = () => Show(Opening + ";B[cf];B[cc]", then: page => page.Try.GoTo(18), header: "RL[3]RE[B+1.75]"),
    };

    /// <param name="moves">As in a record file.</param>
    public static void Show(string moves, int gameType = 1, Action<GoNotationController>? then = null, string header = "RE[W+R]")
    {
        GoNotationController.Open(Choose(moves, gameType, header));
        var page = GoNotationController.Instance!;
        then?.Invoke(page);
        page.RealRreshBoard();
    }

    /// <summary>Makes this the record that the next screen opens.</summary>
    public static OpenedRecord Choose(string moves, int gameType, string header)
    {
        var path = FileManager.Inside(FileManager.GetChessPath(), "sample.sgf");
        AtomicFile.Write(path, System.Text.Encoding.UTF8.GetBytes($"(;GM[1]AP[qivwq]KM[375]RU[Chinese]{header}{moves})"));
        return AppData.Inst.Record = new()
        {
            Path = path,
            GameType = gameType,
            Players = new()
            {
                whiteName = "听松",
                whiteGrade = 22,
                white_fc_grade = 3,
                whiteAvatar = "ui://CommonRes/avatar_1",
                blackName = "半山灯火",
                blackGrade = 22,
                black_fc_grade = 4,
                blackAvatar = "ui://CommonRes/avatar_2",
            },
        };
    }
}
