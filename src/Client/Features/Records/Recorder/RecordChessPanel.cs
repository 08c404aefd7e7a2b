/*
 * Shows the hand recorder and passes its taps and buttons to RecordChessController, which holds
 * the record and the TryMode. The mode's Changed event closes the judgement and sets needsRedraw,
 * and OnLateUpdate then calls OnRefresh. StartByRoom is the fuller path for a record that has been
 * replaced: it also rewrites the names and the title, has the board forget its state, and draws at
 * once.
 */
using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>The page of the hand recorder. Opened by <see cref="RecordChessController.ShowRecordChessPanel"/>.</summary>
public sealed partial class RecordChessPanel : FGUIWindowBaseView
{
    /// <summary>Of the record, the last move alone carries its number.</summary>
    const int LastMoves = 1;

    StudyBoard board = null!;
    StepRow steps = null!;
    TrendView trend = null!;
    AiStudy ai = null!;
    bool needsRedraw;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://RecordChess/RecordChessPanel";

    static RecordChessController Controller => RecordChessController.Inst;

    public override void Back()
    {
        // The step row gets the first chance to use the back key; the window closes when TakeBack
        // returns false.
        if (!steps.TakeBack())
            base.Back();
    }

    /// <summary>Shows the record that the controller holds now.</summary>
    public void StartByRoom()
    {
        var (details, rule) = (RecordDetails.Of(Controller.Game), Controller.Game.rule);
        // An empty name is replaced by the colour. OnClickTrend reads these labels back, so the
        // judgement shows the same text.
        Root.Say("whiteName", StringHelper.Either(details.WhiteName, StrUtil.GetStr("白")));
        Root.Say("blackName", StringHelper.Either(details.BlackName, StrUtil.GetStr("黑")));
        Root.Say("gameName", $"{UIHelper.GetHandicapString(rule.handicap)} {details.Title}");
        board.Forget();
        Root.Child<RezovEvBoard>("board").Focus();
        OnRefresh();
    }

    public void OnRefresh()
    {
        needsRedraw = false;
        var mode = Controller.Try;
        board.Draw(SHOW_ROUND_TYPE.LAST_ROUND, LastMoves, carriesStone: true);
        steps.Show(mode.CurRoundNumInt, mode.MoveCount, mode.isTry, trend.IsTrend);
        Root.Say("CurRound", StrUtil.GetStr("第{0}手", mode.CurRoundNumInt));
        Root.Say("MoveCount", $"/ {mode.MoveCount}");
        // The colour's number is the page number, so the pages of the template must keep the order
        // of the enum.
        Root.Pages("Turn").Page = (int)mode.GetChessData.board.currStone;
        Root.Pages("IsTry").Page = mode.isTry ? 1 : 0;
        Root.Child<Button>("undo").IsEnabled = Controller.CanUndo;
        // The AI is for even games. Black first without komi is stored as handicap 1, so it is
        // left out as well.
        var hasAi = Controller.Game.rule.handicap == 0 && !trend.IsTrend;
        Root.Child<Template>("katagoview").IsVisible = hasAi;
        ai.Draw(withMarks: hasAi && mode.isTry);
    }

    protected override void Bind(Template root)
    {
        var mode = Controller.Try;
        var slab = root.Child<RezovEvBoard>("board");
        Object.Add(new Skins.SkinnedBoard(slab, ChessBoardSkinType.Record)).Dress();
        board = new StudyBoard(slab, mode);
        trend = Object.Add(new TrendView(slab, root.Child<Template>("FormGruop")));
        // The first callback gets a distance and the second a move number: at move 40, a step of
        // -10 goes to move 30.
        steps = new StepRow(root, slab, moves => mode.GoTo(mode.CurRoundNumInt + moves), mode.GoTo, leapsToEnds: true);
        ai = Object.Add(new AiStudy(root.Child<Template>("katagoview"), slab, mode, () => Controller.chessBookRoom, () => needsRedraw = true));
        ai.Controller.OrlenScene = pos_judge_svr.SceneType.ST_RECORD;
        ai.Controller.IsOpenedAgain = RecordChessStore.GetStorageChessInfo.Length > 0;
        // Tried moves join the record before the AI is asked, and the request is not made if the
        // user refuses to lose later moves.
        ai.Controller.BeforeRequest = Controller.MergeTryToChessbook;
        steps.TryClicked += Controller.OnClickTry;
        steps.JudgeClicked += OnClickTrend;
        trend.Changed += () => needsRedraw = true;
        mode.Changed += OnPositionChanged;
        // The mode belongs to the controller, which lives on after the page; without this a closed
        // page would still be called and kept in memory.
        WhenDestroyed(() => mode.Changed -= OnPositionChanged);

        root.OnClick("close", Close);
        root.OnClick("SettingBtn", SceneBottomFunctionHandler.SetClickHandler);
        root.OnClick("save", () => AppUIManager.Inst.OpenFGUIByWindow(new RecordSaveView(this)));
        root.OnClick("undo", Controller.Undo);
        root.OnClick("stopPiece", () =>
        {
            Controller.Pass();
            // Passing may do no more than switch the colour to move, so the page refreshes itself
            // rather than rely on Changed.
            OnPositionChanged();
        });
        // A tried stone goes straight to the board, while a stone of the record goes through the
        // controller, which asks before it replaces later moves: at move 40 of 100 the question
        // names 60.
        slab.PointTapped += point =>
        {
            if (mode.isTry)
                board.PutStone(point.row, point.col);
            else
                Controller.ConfirmPutStone(point.row, point.col);
        };
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => needsRedraw = true);
        StartByRoom();
    }

    protected override void OnLateUpdate()
    {
        if (needsRedraw)
            OnRefresh();
    }

    void OnPositionChanged()
    {
        // The judgement was made for the position before the change, so it may not stay on the new
        // one.
        trend.CloseTrend();
        needsRedraw = true;
    }

    void OnClickTrend()
    {
        if (trend.IsTrend)
            trend.CloseTrend();
        else
            trend.ShowTrend(Controller.Try.GetChessData.board, Controller.Game.rule, chessId: "", Name("whiteName"), Name("blackName"));

        string Name(string side) => Root.Child<TextBlock>(side).Text ?? "";
    }
}
