using Avalonia.Controls.Shapes;
using Mochuan.Client.Features.Share;
using pos_judge_svr;
using SceneType = Mochuan.Client.App.SceneType;

namespace Mochuan.Client.Features.Ai;

/// <summary>A playing style as a radar, and the model player beside it. One's own model player is veiled until it has been shared.</summary>
public sealed class ChessTestStyleResultPage : EventViewSceneBase
{
    const int OwnScores = 0, Veiled = 1, Unveiled = 2;
    const float LowestScore = 60, HighestScore = 100;
    const double SecondsUntilMedal = 1;

    /// <summary>The corners of the radar, clockwise from the top.</summary>
    static readonly (string Name, Func<QiFengData, float?> Score)[] Aspects =
    [
        ("官子", data => data.guanzi),
        ("判断", data => data.panduan),
        ("力量", data => data.liliang),
        ("序盘", data => data.xupan),
        ("布局", data => data.buju),
        ("中盘", data => data.zhongpan),
    ];

    public override string SceneName => SceneType.ChessTestStyleResultPage;

    static ChessStyleTestData Result => ChessStyleController.Inst.Shown!;

    static bool IsShared => Result.qiFengShareInfo.is_share_mould == true;

    protected override void Bind(Template root)
    {
        root.OnClick("BackBtn", OnEscapeKeyBack);
        root.OnClick("showTargetPlayerBtn", ShowTargetPlayer);
        root.OnClick("checkMyStyleBtn", ChessStyleController.ShowStart);
        root.OnClick("shareBtn", ChooseTarget);
        root.OnClick("shareApp", ShareInHall);
        root.Child<Button>("shareBtn").IsVisible = !AppData.Inst.ThisVersionInReview;
        this.Listen(eEventType.CHESS_STYLE_TEST_UPDATE_DATA, _ => Fill());
    }

    void Fill()
    {
        var mould = Result.qiFengMouldInfo;
        var lines = (mould.style_desc ?? "").Split("\r\n");
        for (var line = 0; line < 3; line++)
            Root.Say($"line{line + 1}", lines.ElementAtOrDefault(line));
        Root.Say("name", "@" + Result.name);
        Root.Say("targetPlayerTitle", mould.name);
        Root.Say("targetPlayerDesc", mould.detail_desc);
        ShowLook(mould.image ?? new());
        Root.Pages("IsMine").Page = Result.DataIsMine ? 1 : 0;
        Root.Child<Control>("checkMyStyleBtn").IsVisible = !Result.DataIsMine && UserInfoData.Inst.Self.medalUrl.Length == 0;
        ShowPage(Result.DataIsMine ? OwnScores : Unveiled);
    }

    /// <summary>The pictures and colours that the service has for this model player. Where it has no picture of a text, the text stands.</summary>
    void ShowLook(QiFengClientImage look)
    {
        (string Name, string? Address)[] pictures =
        [
            ("Avatar", look.targetPlayerAvatarUrl),
            ("medal", look.medalUrl),
            ("backgroundImage", look.backgroundImageUrl),
            ("styleImage", look.chessStyleUrl),
            ("resultConclusion", look.targetConclusionUrl),
            ("targetConclusion", look.targetConclusionUrl),
            ("targetPlayerName", look.targetPlayerNameUrl),
        ];
        foreach (var (name, address) in pictures)
            Root.Child<Picture>(name).Address = address ?? "";
        Root.Child<Ellipse>("leftCircle").Fill = BrushOf(look.leftCircleColor);
        Root.Child<Ellipse>("rightCircle").Fill = BrushOf(look.rightCircleColor);
        if (BrushOf(look.showTargetPlayerBtnColor) is { } ground)
            Root.Child<Button>("showTargetPlayerBtn").Background = Root.Child<Button>("checkMyStyleBtn").Background = ground;

        static SolidColorBrush? BrushOf(string? hex) => Color.TryParse($"#{hex?.TrimStart('#')}", out var color) ? new(color) : null;
    }

    void ShowPage(int page)
    {
        Root.Pages("status").Page = page;
        Root.Say("nameHi", !Result.DataIsMine ? StrUtil.GetStr("的棋手模板是:")
            : page == OwnScores ? StrUtil.GetStr("Hi~你的棋风模板是:")
            : StrUtil.GetStr("Hi~你的棋手模板是:"));
        var mould = Result.qiFengMouldInfo;
        Root.Say("chessStyle", page switch { OwnScores => mould.desc, Veiled => "?", _ => StringHelper.Dotted(mould.name, mould.desc) });
        var (own, model) = (Result.qiFengData, page == Unveiled ? mould.data : null);
        Root.Child<Radar>("resultHexagon").Show(
            [.. Aspects.Select(aspect => new RadarAxis(StrUtil.GetStr(aspect.Name), $"{(int)(aspect.Score(own) ?? 0)}", Reach(aspect.Score(own))))],
            model is null ? null : [.. Aspects.Select(aspect => Reach(aspect.Score(model)))]);
    }

    static double Reach(float? score) => ((score ?? 0) - LowestScore) / (HighestScore - LowestScore);

    void ShowTargetPlayer()
    {
        ShowPage(IsShared ? Unveiled : Veiled);
        if (!IsShared)
            ChooseTarget();
    }

    void ChooseTarget() => ShareView.ShowView(new(ShareViewSourceType.ScreenShot), SharePicture);

    void SharePicture(SharePlatform target) => Share(() =>
    {
        ShareFoot.ShareCard(target, "chessTyleCapture", Root.Child<Control>("card"), Root.Child<Template>("foot")).Forget();
        AiGameCommand.SendShareREPORT(target);
    });

    void ShareInHall() => Share(() => Chat.SystemNotifyCommand.SendNoticeToLobbyRequest(
        proto.system_notice.NoticeLobbyType.NoticeLobbyTypeQiFeng,
        StrUtil.GetStr("{0}，我的模板棋手是{1}，你的模板棋手是哪位？", Result.qiFengMouldInfo.desc, Result.qiFengMouldInfo.name),
        Result.qiFengShareInfo.share_url));

    /// <summary>What is shared shows the model player. The first share earns the medal.</summary>
    void Share(Action send)
    {
        ShowPage(Unveiled);
        Root.UpdateLayout();
        send();
        ChessStyleService.ReportQiFengShare();
        if (!IsShared)
            Delay(SecondsUntilMedal, () => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleMedalView(Result.qiFengMouldInfo.image?.rewardmedalUrl ?? "")));
        Result.qiFengShareInfo.is_share_mould = true;
    }
}
