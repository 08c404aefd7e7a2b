using Mochuan.Client.App;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>The photo screen on a machine without a camera, and with a made-up result.</summary>
static class PhotoSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["photo"] = () => ShowCounted(),
        ["photo-no-camera"] = () => Show(),
        ["photo-no-board"] = () => Show().OnReceiveResult(RecognitionResult.NoPhotoBoard, null),
        ["photo-colour"] = () =>
        {
            ShowCounted();
            AppUIManager.Inst.OpenFGUIByWindow(new NextPieceColorView(_ => { }));
        },
    };

    static QivPhotoRecognitionView Show()
    {
        CameraDevice.Inst.Open = _ => Task.FromResult<IDisposable?>(null);
        SceneMgr.Inst.Show(SceneType.QivPhotoRecognitionScene);
        return (QivPhotoRecognitionView)SceneMgr.Inst.CurrentScene!;
    }

    /// <summary>Two walls along a winding border: black has the left, white the right.</summary>
    static void ShowCounted()
    {
        const int size = 19;
        var stones = string.Concat(Enumerable.Range(0, size * size).Select(point => Past(point / size, point % size) switch { 0 => '1', 1 => '2', _ => '0' }));
        var owners = string.Concat(Enumerable.Range(0, size * size).Select(point => Past(point % size, point / size) <= 0 ? '1' : '2'));
        var view = Show();
        view.OnReceiveResult(RecognitionResult.Success, new(stones, size));
        // There is no service to count, and the screen has said so.
        Msgs.Inst.Fire(eEventType.TIP_CLOSE);
        OrlenData.Inst.SetScore(1280);
        view.Study.SetTrendView(owners, $"{owners.Count(owner => owner == '1')}");

        static int Past(int x, int y) => x - size / 2 - (int)Math.Round(2 * Math.Sin(y / 2.5));
    }
}
