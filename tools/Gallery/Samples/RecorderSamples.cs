using Mochuan.Client.App;
using Mochuan.Client.Features.Records;

namespace Mochuan.Gallery;

/// <summary>The hand recorder and its two sheets.</summary>
static class RecorderSamples
{
    static readonly (int Row, int Col)[] Moves = [(3, 15), (15, 3), (16, 15), (3, 3), (10, 16), (2, 13), (5, 15)];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["recorder"] = () => Show(),
        ["recorder-try"] = () => Show(isTrying: true),
        ["recorder-rules"] = () =>
        {
            RecordChessStore.Clear();
            RecordChessController.Inst.ShowRecordChessPanel();
        },
        ["recorder-save"] = () => AppUIManager.Inst.OpenFGUIByWindow(new RecordSaveView(Show())),
    };

    static RecordChessPanel Show(bool isTrying = false)
    {
        var recorder = RecordChessController.Inst;
        recorder.SaveRule(new("半山灯火", "听松", "秋季棋友会 (1)"), handicap: 0, chineseRule: true);
        foreach (var (index, (row, col)) in Moves.Index())
        {
            if (isTrying && index == 4)
                recorder.OnClickTry();
            recorder.ConfirmPutStone(row, col);
        }
        return Windows.Open(new RecordChessPanel());
    }
}
