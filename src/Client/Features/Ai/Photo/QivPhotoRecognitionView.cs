/*
 * Runs the photo flow as a set of pages: camera, crop, scan, then board or error. Camera shots and
 * cropped album pictures both end in OnTakePhoto, which keeps the bytes, shows the scan page and
 * starts a RecognitionAttempt. The attempt reports back through ShowCountdown and once through
 * OnReceiveResult, which picks the last page. ShowPage is the one place that changes page, and it
 * also stops the camera and releases pictures that the next page doesn't show. The remaining count
 * in remainNum is checked before a picture is taken, picked or sent again.
 */
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Ai;

/// <summary>The photo screen: takes or picks a picture of a real board, has it recognised, and shows the board or why there is none.</summary>
public sealed class QivPhotoRecognitionView : EventViewSceneBase, IImagePickerReceiver
{
    const int CameraPage = 0, CropPage = 1, ScanPage = 2, BoardPage = 3, ErrorPage = 4;
    const int Unlimited = 10000, AlbumQuality = 90, UnreadableSeconds = 10;
    const string NoUsesLeft = "今天的使用次数已经用完";

    /// <summary>
    /// Results that are missing here, such as ServerProcessingTimeout, get the general "system
    /// busy" text in OnReceiveResult.
    /// </summary>
    static readonly Dictionary<RecognitionResult, string> Failures = new()
    {
        [RecognitionResult.RemainingNumberZero] = NoUsesLeft,
        [RecognitionResult.NoPhotoBoard] = "请对着棋盘拍照",
        [RecognitionResult.FrequencyExceed] = "识别频率过快，请稍后重试",
        [RecognitionResult.ServerOverload] = "服务器过载，请稍后重试",
        [RecognitionResult.UploadPictureFailed] = "请检查网络信号，确认良好后重拍",
        [RecognitionResult.UploadPictureTimeout] = "请检查网络信号，确认良好后重拍",
    };

    Pages page = null!;
    Choice types = null!;
    CameraFeed camera = null!;
    PictureCropper cropper = null!;
    RecognitionAttempt? attempt;
    RecognisedBoard? recognised;
    Bitmap? shot;
    /// <summary>
    /// The bytes last sent, kept after a failure so that ShowType can send them again with another
    /// board size.
    /// </summary>
    byte[]? taken;
    /// <summary>
    /// Null until the service has answered once. A null compares as false with &lt;= 0, so an
    /// unknown count doesn't block the user.
    /// </summary>
    int? remainNum;

    public override string SceneName => SceneType.QivPhotoRecognitionScene;

    public ImagePickerType Purpose => ImagePickerType.PaiZhaoShuZi;

    public PhotoStudy Study { get; private set; } = null!;

    RecognitionType Type => RecognitionType.All[types.Page];

    public void ShowScreenShotView(string path)
    {
        // The file dialog may stay open while the screen goes on.
        if (page.Page is not (CameraPage or CropPage))
            return;
        // The picture is loaded before the page changes, so an unreadable file leaves the user on
        // the current page with a tip. ShowPage spares the cropper only when it goes to the crop
        // page.
        if (cropper.Load(path))
        {
            ShowPage(CropPage);
            cropper.Focus();
        }
        else
            Tips.Show(StrUtil.GetStr("识别失败，您可尝试对照片截屏或使用墨川围棋拍照"), countdownTime: UnreadableSeconds, eventKey: eEventType.HideQivRecoginTips);
    }

    /// <summary>The end of every attempt.</summary>
    public void OnReceiveResult(RecognitionResult result, RecognisedBoard? board)
    {
        recognised = board;
        ShowPage(board is null ? ErrorPage : BoardPage);
        if (board is not null)
        {
            Study.ShowBoard(board);
            return;
        }
        Root.Say("FailPromptLabel", StrUtil.GetStr(Failures.GetValueOrDefault(result, "系统繁忙，请稍后重试")));
        Root.Child<TextBlock>("FailAdvice").IsVisible = result == RecognitionResult.NoPhotoBoard;
        // Frequency and overload results start a pause here, which ShowTakePhotoPage checks when
        // the user comes back to the camera.
        RecognitionLock.Follow(result);
        if (result == RecognitionResult.RemainingNumberZero)
            Alert(NoUsesLeft);
        if (GameUrlConfigManager.Inst.AutoFeedBack == 1)
            Farsight.StartPushLogByFiles(UserSession.Current, $"Photo recognition ended with {(int)result}");
    }

    public override void OnEscapeKeyBack()
    {
        // From the crop page, back leads to the camera; from the other pages it does what the base
        // class does.
        if (page.Page == CropPage)
            ShowTakePhotoPage();
        else
            base.OnEscapeKeyBack();
    }

    protected override void Bind(Template root)
    {
        page = root.Pages("page");
        cropper = root.Child<PictureCropper>("screenShotTexture");
        camera = Object.Add(new CameraFeed(root.Child<Picture>("PreviewTexture")));
        camera.Changed += ShowCameraState;
        Study = Object.Add(new PhotoStudy(root));
        types = new Choice(root.Child<Panel>("comboBox"), ShowType) { Page = 0 };

        root.OnClick("back", SceneBottomFunctionHandler.MainClickHandler);
        root.OnClick("reTakePhoto", ShowTakePhotoPage);
        root.OnClick("rePhotoBtn", ShowTakePhotoPage);
        root.OnClick("StartPhote", CapturePhoto);
        root.OnClick("photoAlbum", OpenGallerey);
        root.OnClick("screenShotOk", ScreenShotOk);
        root.OnClick("screenShotCanel", ShowTakePhotoPage);
        root.OnClick("startRecognitioncountDownBtn", () => attempt?.ImmediatelyUploadPicture());
        root.OnClick("shareBtn", Share);
        ShowType();
        ShowTakePhotoPage();
        this.EachDay(GetPhotoNum);
    }

    protected override void OnDestroyed()
    {
        // The attempt sits on a SceneObject of its own, not on this screen's object, so it has to
        // be ended here by hand. Otherwise its callbacks could still reach a screen that is gone.
        attempt?.Object.Destroy();
        cropper.Clear();
        ShowShot(null);
        Msgs.Inst.Fire(eEventType.HideQivRecoginTips);
    }

    static void Alert(string text, Action<BaseBox.EnumButtonClick>? answered = null) =>
        NewAlert.ShowAlert(text, AlertType.Ok, answered, title: StrUtil.GetStr("提示"));

    /// <summary>
    /// Runs at binding and when another type is chosen. On the error page a new choice sends the
    /// same picture again: a 13-line board first read as 19 lines needs no new photo. At binding,
    /// taken is still null, so nothing is sent.
    /// </summary>
    void ShowType()
    {
        Root.Say("TypeName", Type.Title);
        XmlSetting.Inst.m_defaultRecognitonType = Type.Name;
        // The picture may only have been read with the wrong number of lines.
        if (page.Page == ErrorPage && taken is not null && !RefusesMore())
            OnTakePhoto(taken);
    }

    /// <summary>The camera and the pictures are held only by the pages that show them.</summary>
    void ShowPage(int next)
    {
        // Pages that need the camera or a picture must set it up after this call, since it stops
        // the camera and drops the shot. Only the error page keeps the shot that is already there.
        page.Page = next;
        Msgs.Inst.Fire(eEventType.HideQivRecoginTips);
        camera.Stop();
        if (next != CropPage)
            cropper.Clear();
        if (next != ErrorPage)
            ShowShot(null);
    }

    void ShowShot(byte[]? picture)
    {
        // The new picture is put in place before the old bitmap is disposed, so the image control
        // isn't left with a disposed source.
        var last = shot;
        Root.Child<Image>("Shot").Source = shot = picture is null ? null : new Bitmap(new MemoryStream(picture));
        last?.Dispose();
    }

    void ShowTakePhotoPage()
    {
        // The page is shown even during a pause, but then the camera stays closed and the alert
        // leads to the main screen. With 12 seconds left the user is told 12; at 0 or below the
        // camera opens.
        ShowPage(CameraPage);
        if (RecognitionLock.SecondsLeft is > 0 and var seconds)
        {
            Alert(StrUtil.GetStr("操作太快，请 {0} 秒后再进行操作", seconds), _ => SceneBottomFunctionHandler.MainClickHandler());
            return;
        }
        camera.Open();
        // The page asks by itself, whatever has led back to it.
        World.Current.RunFor(new Visit(this), GetPhotoNum);
    }

    void ShowCameraState()
    {
        Root.Pages("noCamera").Page = camera.IsMissing ? 1 : 0;
        Root.Child<Button>("photoAlbum").Classes.Set("primary", camera.IsMissing);
        Root.Child<Button>("StartPhote").IsEnabled = camera.IsReady;
    }

    async void GetPhotoNum()
    {
        // Without an answer the last known count and its text stay.
        if (await PhotoCommand.GetPhotoNum().For(this) is not { } left)
            return;
        remainNum = left;
        Root.Say("countDown", left == Unlimited ? StrUtil.GetStr("今天剩余使用次数：无限次") : StrUtil.GetStr("今天剩余使用次数：{0}次", left));
    }

    /// <summary>True, after telling so, when today's recognitions are used up.</summary>
    bool RefusesMore()
    {
        // A count of 0 refuses, while 1 or more, Unlimited, and a count not yet known let the user
        // go on.
        if (remainNum <= 0)
            Alert(NoUsesLeft);
        return remainNum <= 0;
    }

    void OpenGallerey()
    {
        Msgs.Inst.Fire(eEventType.HideQivRecoginTips);
        if (!RefusesMore())
            ImagePicker.Open(Purpose);
    }

    void CapturePhoto()
    {
        // Null covers both a refusal and a camera that gives no picture, and neither plays the
        // shutter sound. The photo is compressed to the size limit of the chosen type, unlike an
        // album picture, which gets a fixed JPEG quality.
        using var square = RefusesMore() ? null : camera.CaptureSquare(Type.Upload.resolution);
        if (square is null)
            return;
        ShareSounds.Inst.PlaySound(GameResPath.CameraClickRes);
        OnTakePhoto(TextureUtility.CompressToSize(square, Type.Upload.maxKB));
    }

    void ScreenShotOk()
    {
        if (RefusesMore())
            return;
        using var square = cropper.Cut(Type.Upload.resolution);
        OnTakePhoto(TextureUtility.EncodeJpg(square, AlbumQuality));
    }

    void OnTakePhoto(byte[] picture)
    {
        taken = picture;
        // ShowPage comes first because it clears the shot when going to the scan page; the other
        // way round, the new picture would vanish at once.
        ShowPage(ScanPage);
        ShowShot(picture);
        attempt = new SceneObject().Add(new RecognitionAttempt(picture, Type.Size, ShowCountdown, OnReceiveResult));
    }

    void ShowCountdown(int seconds)
    {
        // At 0 the countdown is over, so the button that cuts it short is disabled and the text
        // changes to "recognising".
        Root.Say("startRecognitioncountDown", seconds > 0 ? StrUtil.GetStr("开始识别{0}S", seconds) : StrUtil.GetStr("正在识别…"));
        Root.Child<Button>("startRecognitioncountDownBtn").IsEnabled = seconds > 0;
    }

    void Share()
    {
        if (recognised is null || ShareView.RefusesGuest())
            return;
        ShareView.ShowLink(
            kind: "",
            StrUtil.GetStr("墨川围棋-拍照数子"),
            StrUtil.GetStr("围棋黑科技来袭！来自好友的拍照数子棋局分享。"),
            Type.ShareLink(recognised),
            new(ShareViewSourceType.OrlenScore, _ => NewOrlenScoreController.Inst.GoShare()));
    }
}
