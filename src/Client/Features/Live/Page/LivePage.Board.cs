using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Chat;
using proto.broadcast;

namespace Mochuan.Client.Features.Live;

/// <summary>The board, the ways through its moves, the curves, and the neighbouring rooms.</summary>
public sealed partial class LivePage
{
    RezovEvBoard board = null!;
    StepRow steps = null!;
    JieShuoList commentary = null!;
    CureLine cureLine = null!;
    BlunderAnalysis blunderAnalysis = null!;
    RoomSwipe swipe = null!;

    public TrendView Trend { get; private set; } = null!;

    public StudyBoard Board { get; private set; } = null!;

    public void ShowBoardFloatLayer(IEnumerable<BoardCell> marks, bool bindEvent) => board.ShowBoardFloatLayer(marks, BoardSize.BS_19, bindEvent);

    /// <summary>The card asks for its prices when it is made, so that waits until it is needed.</summary>
    public AiStudy AddAiCard(Action redraw)
    {
        var card = Root.Child<Template>("kataGoCom");
        card.Address = "ui://Katago/KatagoView";
        return Object.Add(new AiStudy(card, board, controller.Try, () => RoomManage.getLiveRoom, redraw));
    }

    public void RefreshBlunderPoints(IReadOnlyList<CurePoint> points, int move)
    {
        blunderAnalysis.RefreshBlunderPoints(points);
        blunderAnalysis.SetCureLineSliderByRound(move);
    }

    /// <summary>Where the user is in the game, and whether moves are being tried.</summary>
    public void ShowTry(TryMode mode, bool withAiCard)
    {
        Root.Say("CurRound", StrUtil.GetStr("第{0}手", mode.CurRoundNumInt));
        Root.Pages("Research").Page = withAiCard ? 2 : mode.isTry ? 1 : 0;
        Root.Child<Button>("StopTryInKataGoBtn").IsVisible = mode.IsInVariation;
        steps.Show(mode.CurRoundNumInt, mode.MoveCount, mode.isTry, Trend.IsTrend);
        swipe.FollowsPointer = !mode.isTry && !Trend.IsTrend;
    }

    public void LoadJieShuo(JieShuoModel.JieShuoCellData cell) => commentary.LoadJieShuo(cell);

    public void DrawCurves(int move, int moves, IEnumerable<CurePoint> winrate, IReadOnlyCollection<CurePoint> lead)
    {
        cureLine.SetCureLineDesc(StrUtil.GetStr("黑胜率(%)"), lead.Count > 0 ? StrUtil.GetStr("黑领先(子)") : "");
        cureLine.InitCureLineSliderMaxValue(moves);
        cureLine.SetCureLineSliderValue(move);
        cureLine.InitialCureLimit(100, moves);
        cureLine.DrawRedLineRenderLine(winrate);
        cureLine.DrawBlueLineRenderLine(lead);
    }

    public void SetThisRoundOrLenCureLineDesc(MoveVerdict verdict)
    {
        Root.Say("winrate_round", verdict.Title);
        Root.Say("OrLenDesc", verdict.Proposed);
        Root.Say("actualCombatDesc", verdict.Played);
        Root.Child<Label>("actualCombat_evaluate").ShowGrade(verdict.Grade);
    }

    /// <summary>Lays both sides' chances over the top of the board.</summary>
    /// <param name="percentage">White's share of the bar.</param>
    public void SetWinRatioInfo(string white, string black, string description, double percentage)
    {
        var card = Root.Child<Template>("PopBoard");
        card.Address = "ui://Grandstand/WinRatio";
        card.Say("WinLeftText", white);
        card.Say("WinRigthText", black);
        card.Say("WinChess", description);
        card.Child<ProgressBar>("Percentage").Value = percentage;
        card.IsVisible = true;
    }

    public void HideWinRatioInfo() => Root.Child<Template>("PopBoard").IsVisible = false;

    public void InitLeftAndRightBoard(RoomBriefInfo? before, RoomBriefInfo? after)
    {
        swipe.SetNeighbours(before, after);
        Root.Child<Button>("ChangeRoomUp").IsEnabled = before is not null;
        Root.Child<Button>("ChangeRoomNext").IsEnabled = after is not null;
    }

    void BindBoard(Template root)
    {
        board = root.Child<RezovEvBoard>("MainBoard");
        var skinned = Object.Add(new Skins.SkinnedBoard(board, ChessBoardSkinType.Live));
        controller.RoomChanged += () => skinned.Dress(BroadcastCommand.Inst.CurBrocastRoomKey.TransferRoomKey());
        controller.RoomChanged += HideWinRatioInfo;
        Board = new StudyBoard(board, controller.Try);
        board.PointTapped += controller.OnClickPoint;
        board.MarkTapped += controller.OnClickOrlenPoint;
        commentary = new JieShuoList(root.Child<Template>("JieShuoList"));
        Trend = Object.Add(new TrendView(board, root.Child<Template>("JudgeForm")));
        swipe = Object.Add(new RoomSwipe(root, direction => controller.ContinueLastClickSequence(direction)));
        steps = new StepRow(root, board, controller.Try.Step, controller.OnNormalSliderValueChanged);
        steps.TryClicked += controller.Try.OnClickTry;
        steps.JudgeClicked += controller.OnClickTrend;
        cureLine = root.Child<CureLine>("CureLine");
        cureLine.InitComponent(root.Child<Template>("CureLegend"));
        cureLine.OnSliderEvent += (move, _) => controller.ShowMove((int)(double)move!);
        blunderAnalysis = root.Child<BlunderAnalysis>("BlunderAnalysis");
        blunderAnalysis.OnSliderEvent += controller.ShowMove;
        root.OnClick("StopTryInKataGoBtn", controller.Try.StopAiStudy);
        root.OnClick("ChangeRoomUp", () => swipe.ChangeRoomInfo(-1));
        root.OnClick("ChangeRoomNext", () => swipe.ChangeRoomInfo(1));
    }
}
