using System.Globalization;
using System.Xml.Linq;
using Avalonia.Input;
using Avalonia.Input.Platform;
using Mochuan.Client.Ui.Board;
using Mochuan.Photos;
using Mochuan.Tests.Ui;
using SkiaSharp;

namespace Mochuan.Tests.Features.Ai;

public sealed class PhotoScreenTests : ClientTests
{
    const int Pixels = 800;

    TestClient client = null!;

    RezovEvBoard Board => client.Find<RezovEvBoard>("fairyGoBoardCom");

    [AvaloniaFact]
    public void A_photo_is_framed_counted_studied_with_the_AI_and_shared()
    {
        var photo = new RenderedPhoto(3, 19, Pixels);
        Begin();
        Assert.True(client.Shows("没有找到摄像头"));

        // The board lies at the left end of a wide picture: the frame in the middle cuts it.
        Pick(Draw(Pixels * 3 / 2, canvas => canvas.DrawImage(SKImage.FromEncodedData(photo.Jpeg), 0, 0, SKSamplingOptions.Default)));
        var cropper = client.Find<PictureCropper>("screenShotTexture");
        client.TurnWheel(cropper, -10);
        Assert.Equal(Pixels * 3 / 2, cropper.Framed.Width);
        client.TurnWheel(cropper, 2);
        for (var press = 0; press < 12; press++)
            client.Press(PhysicalKey.ArrowRight);
        Assert.Equal(0, cropper.Framed.X);
        Recognise("screenShotOk");
        client.Until(() => client.FindAll<TextBlock>("blackRoundNum").Any());
        // Black has 28 stones on this photo, White 18.
        Assert.InRange(double.Parse(client.Find<TextBlock>("blackRoundNum").Text!, CultureInfo.InvariantCulture), 181, 361);

        client.Click("startButton");
        client.Click("selectWhiteBtn");
        client.Until(() => client.Shows("澄弈推荐>>白"));
        client.Click("blackTryBtn");
        client.Until(() => client.Shows("澄弈分析"));

        var (column, row) = Enumerable.Range(0, 361).Select(point => (point / 19, point % 19)).First(point => IsOpen(photo, point.Item1, point.Item2));
        client.ClickPoint(Board, 19, row, column);
        client.Click("PosjudgementBtn");
        client.Until(() => client.Shows("含试下的棋子"));

        var link = Share();
        Assert.EndsWith($"?type=1&chess={Text(photo)}", link);
        using var http = new HttpClient();
        var page = http.GetStringAsync(link);
        client.Until(() => page.IsCompleted);
        Assert.Contains("data:image/png", page.Result);
    }

    [AvaloniaFact]
    public void A_cat_a_blank_picture_and_a_broken_file_are_each_refused_with_a_reason()
    {
        Begin();
        client.In(() => RemoteConfig.Inst.Take(XElement.Parse("""<Root><LogFeedBackControl><AutoFeedBack value="1" /></LogFeedBackControl></Root>""")));
        foreach (var picture in new[] { Draw(Pixels, DrawCat), Draw(Pixels, _ => { }) })
        {
            Pick(picture);
            Recognise("screenShotOk");
            client.Until(() => client.Shows("请对着棋盘拍照"));
            Assert.Empty(client.FindAll<Button>("shareBtn"));
            client.Click("rePhotoBtn");
        }
        client.Until(() => Server.Context.Database.Query($"SELECT * FROM feedback WHERE uid = {client.Uid}", row => row.Text("content"))
            .SequenceEqual(["Photo recognition ended with 100009", "Photo recognition ended with 100009"]));
        Pick("no picture"u8.ToArray());
        Assert.True(client.Shows("识别失败，您可尝试对照片截屏或使用墨川围棋拍照"));
        client.Press(PhysicalKey.Escape);
        client.Until(() => client.Screen == SceneType.MainScene);
    }

    [AvaloniaFact]
    public void A_pause_that_the_service_asked_for_turns_the_user_back()
    {
        client = SignIn("青山");
        client.In(() => XmlSetting.Inst.m_recognitionAvailableTime = client.World.Now.ToUnixTimeSeconds() + 600);
        client.Click("setBtn");
        client.Until(() => client.Shows("操作太快"));
        client.Press(PhysicalKey.Enter);
        client.Until(() => client.Screen == SceneType.MainScene);
    }

    [AvaloniaFact]
    public void The_camera_takes_the_middle_of_what_it_sees()
    {
        var photo = new RenderedPhoto(3, 9, Pixels);
        Begin(new Camera(photo));
        client.Click(client.Find<Panel>("comboBox").Children[2]);
        client.Until(() => client.Find<Button>("StartPhote").IsEnabled);
        Recognise("StartPhote");
        client.Until(() => client.FindAll<TextBlock>("blackRoundNum").Any());
        Assert.Empty(client.FindAll<Button>("startButton"));

        client.Click(Board);
        client.ClickAgain();
        client.Click("selectBlackBtn");
        client.Until(() => client.Shows("结束试下"));
        Assert.EndsWith($"chess={Text(photo)}", Share());
    }

    static string Text(RenderedPhoto photo) => string.Concat(photo.Stones.Cast<StoneColor>().Select(stone => (int)stone));

    /// <summary>Empty, with an empty point above it.</summary>
    static bool IsOpen(RenderedPhoto photo, int column, int row) =>
        row > 0 && photo.Stones[column, row] == StoneColor.SC_NONE && photo.Stones[column, row - 1] == StoneColor.SC_NONE;

    static byte[] Draw(int width, Action<SKCanvas> draw)
    {
        using var picture = new SKBitmap(width, Pixels);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Wheat);
        draw(canvas);
        return TextureUtility.EncodeJpg(picture);
    }

    /// <summary>Round eyes and straight whiskers: the nearest that a cat comes to stones and lines.</summary>
    static void DrawCat(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = SKColors.Peru, IsAntialias = true, StrokeWidth = 3 };
        canvas.DrawCircle(400, 440, 250, paint);
        canvas.DrawPath(SKPath.ParseSvgPathData("M170,340L190,90L360,210Z M630,340L610,90L440,210Z"), paint);
        foreach (var side in new[] { -1, 1 })
        {
            paint.Color = SKColors.White;
            canvas.DrawCircle(400 + side * 95, 380, 42, paint);
            paint.Color = SKColors.Black;
            canvas.DrawCircle(400 + side * 95, 380, 22, paint);
            for (var whisker = -1; whisker <= 1; whisker++)
                canvas.DrawLine(400 + side * 50, 510 + whisker * 20, 400 + side * 330, 510 + whisker * 60, paint);
        }
    }

    /// <summary>A camera that sees the photo in the middle of a wide picture. At most one program may have it at a time.</summary>
    sealed class Camera(RenderedPhoto photo) : IDisposable
    {
        bool isOpen;

        public Task<IDisposable?> Open(Action<byte[]> picture)
        {
            Assert.False(isOpen);
            isOpen = true;
            picture("torn"u8.ToArray());
            picture(Draw(Pixels * 3 / 2, canvas => canvas.DrawImage(SKImage.FromEncodedData(photo.Jpeg), Pixels / 4, 0, SKSamplingOptions.Default)));
            return Task.FromResult<IDisposable?>(this);
        }

        public void Dispose() => isOpen = false;
    }

    void Begin(Camera? camera = null)
    {
        client = SignIn("青山");
        client.In(() => CameraDevice.Inst.Open = camera is null ? _ => Task.FromResult<IDisposable?>(null) : camera.Open);
        client.Click("setBtn");
        client.Until(() => client.Shows("今天剩余使用次数：无限次"));
    }

    void Pick(byte[] picture)
    {
        var path = Path.Combine(client.World.Folders.Private, "picked.jpg");
        File.WriteAllBytes(path, picture);
        var host = client.In(() => NativeUtilsWrapper.Inst.Host);
        client.In(() => NativeUtilsWrapper.Inst.Host = new Picking(path));
        client.Click("photoAlbum");
        client.In(() => NativeUtilsWrapper.Inst.Host = host);
    }

    void Recognise(string button)
    {
        client.Click(button);
        client.Click("startRecognitioncountDownBtn");
    }

    string Share()
    {
        var clipboard = TopLevel.GetTopLevel(Board)!.Clipboard!;
        client.Click("shareBtn");
        client.Click("PLButton");
        client.Until(() => client.Shows("链接已复制"));
        return clipboard.TryGetTextAsync().Result!;
    }
}
