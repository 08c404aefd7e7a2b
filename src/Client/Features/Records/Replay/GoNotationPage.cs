using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Records;

/// <summary>The replay page: shows a stored record and hands every tap to the controller.</summary>
public sealed partial class GoNotationPage : EventViewSceneBase
{
    const double DaggerSeconds = 2;

    // The pages of the switch "GChessSubType".
    const int Normal = 0, ChiZi = 1, ZodEre = 2;

    RezovEvBoard board = null!;
    RecordPlayers players = null!;
    StepRow steps = null!;
    JieShuoList commentary = null!;
    Control details = null!;
    DelayedCall? daggerEnd;

    public override string SceneName => SceneType.RecordScene;

    public GoNotationController Controller { get; private set; } = null!;

    public StudyBoard Board { get; private set; } = null!;

    public TrendView Trend { get; private set; } = null!;

    public FunctionZoneCtrlStatus FunctionZone
    {
        get => (FunctionZoneCtrlStatus)Root.Pages("FunctionZone").Page;
        set
        {
            Root.Pages("FunctionZone").Page = (int)value;
            Root.Child<RadioButton>(Tabs[value]).IsChecked = true;
            Controller.RefreshBoard();
        }
    }

    public override void OnEscapeKeyBack()
    {
        if (details.IsVisible)
            details.IsVisible = false;
        else if (!steps.TakeBack())
            Controller.OnBackBtnClick();
    }

    public void InitThisCombactInfo(RecordHeader header)
    {
        Root.Say("LiveTitle", header.Title);
        Root.Say("RuleLine", StringHelper.Dotted(header.Rule, header.Komi));
        Root.Say("DetailsTitle", header.Name);
        Root.Say("DetailsRuleText", header.Rule);
        Root.Say("DetailsTieMuText", StringHelper.Dotted(header.Handicap, header.Komi));
        players.ShowResult(header);
    }

    public void InitUserInfoDetial(StoneColor side, PlayerBlock player) => players.Show(side, player);

    public void SetShareButton(bool isShown) => Root.Child<Button>("ShareBtn").IsVisible = isShown;

    /// <summary>A commentary, or else the signs of the capture game or the fly-cutter game.</summary>
    public void ShowKind(bool hasJieShuo, AdditionalRuleType rule)
    {
        zoneBeforeStudy = null;
        Root.Pages("GChessSubType").Page = rule switch
        {
            AdditionalRuleType.EN_ADDI_CHIZI => ChiZi,
            AdditionalRuleType.EN_ADDI_FLY_CUTTER => ZodEre,
            _ => Normal,
        };
        FunctionZone = hasJieShuo ? FunctionZoneCtrlStatus.JieShuo : FunctionZoneCtrlStatus.Default;
    }

    /// <summary>Where the user is in the record, and whether moves are being tried.</summary>
    public void ShowTry(TryMode mode)
    {
        Root.Say("CurRound", StrUtil.GetStr("第{0}手", mode.CurRoundNumInt));
        Root.Say("MoveCount", $"/ {mode.MoveCount}");
        Root.Pages("Research").Page = mode.isTry ? 1 : 0;
        Root.Child<Button>("StopTryInKataGoBtn").IsVisible = mode.IsInVariation;
        steps.Show(mode.CurRoundNumInt, mode.MoveCount, mode.isTry, Trend.IsTrend);
    }

    public void LoadJieShuo(JieShuoModel.JieShuoCellData cell) => commentary.LoadJieShuo(cell);

    public void SetChiZiSignBoard(int white, int black)
    {
        Root.Say("leftChiZiCount", $"{white}");
        Root.Say("rightChiZiCount", $"{black}");
    }

    public void SetZodEreSignBoard(int white, int black)
    {
        Root.Say("leftScore", $"{white}");
        Root.Say("rightScore", $"{black}");
    }

    /// <summary>Shows for a moment who is about to throw a dagger; none hides it.</summary>
    public void ScheduleZodEreAnmiation(StoneColor thrower)
    {
        daggerEnd?.Stop();
        var dagger = Root.Pages("FlyingDagger");
        dagger.Page = (int)thrower;
        if (thrower != StoneColor.SC_NONE)
            daggerEnd = Delay(DaggerSeconds, () => dagger.Page = 0);
    }

    protected override void Bind(Template root)
    {
        Controller = new GoNotationController(this);
        board = root.Child<RezovEvBoard>("MainBoard");
        Object.Add(new Skins.SkinnedBoard(board, ChessBoardSkinType.Chess)).Dress();
        players = new RecordPlayers(root.Child<Template>("Players"), GoNotationController.OnClickAvatar);
        details = root.Child<Border>("DetailsGroup");
        Board = new StudyBoard(board, Controller.Try);
        board.PointTapped += Controller.OnClickPoint;
        board.MarkTapped += mark =>
        {
            if (mark.data is SetPiece played)
                Controller.OnClickOrlenPoint(played);
        };
        commentary = new JieShuoList(root.Child<Template>("JieShuoList"));
        Trend = Object.Add(new TrendView(board, root.Child<Template>("JudgeForm")));
        steps = new StepRow(root, board, Controller.Try.Step, Controller.OnNormalSliderValueChanged);
        steps.TryClicked += Controller.Try.OnClickTry;
        steps.JudgeClicked += Controller.OnClickTrend;

        root.Child<Button>("SettingBtn").IsVisible = AppData.Inst.CurrentUIStyle != AppUIStyleType.IosPreview;
        root.OnClick("BackBtn", Controller.OnBackBtnClick);
        root.OnClick("HelpBtn", () => details.IsVisible = !details.IsVisible);
        root.OnClick("ShareBtn", Controller.OnShareBtnClick);
        root.OnClick("SettingBtn", SceneBottomFunctionHandler.SetClickHandler);
        root.OnClick("StopTryInKataGoBtn", Controller.Try.StopAiStudy);
        root.OnClick("DetailsGroup", () => details.IsVisible = false);
        BindReview(root);
        Object.Add(Controller);
    }
}
