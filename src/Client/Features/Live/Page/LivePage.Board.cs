using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Mochuan.Client.Features.Play;
using proto.broadcast;

namespace Mochuan.Client.Features.Live;

/// <summary>The board, the ways through its moves, the curves, and the neighbouring rooms.</summary>
public sealed partial class LivePage
{
    static readonly Dictionary<int, string> GradeStyles = new()
    {
        [MoveGrade.Best] = "best",
        [MoveGrade.Excellent] = "best",
        [MoveGrade.Good] = "good",
        [MoveGrade.Poor] = "poor",
        [MoveGrade.Fault] = "mistake",
    };

    RezovEvBoard board = null!;
    MoveSlider slider = null!;
    CureLine cureLine = null!;
    RoomSwipe swipe = null!;

    /// <summary>How far the wheel has turned since the last step; a touch pad sends small parts of a notch.</summary>
    double wheel;

    public RezovEvBoard MainBoardView => board;

    public void RefreshBoard(BoardShown shown, IEnumerable<BoardCell> marks)
    {
        board.Show(shown);
        board.EatStone(shown.Taken, null);
        board.HideBoardFloatLayer();
        board.ShowBoardFloatLayer(marks, shown.Lines, bindEvent: true);
    }

    public void SetCurRoundNum(int move) => Root.Say("CurRound", StrUtil.GetStr("第{0}手", move));

    public void SetChessSliderValue(int move, int moves)
    {
        slider.Show(move, moves);
        cureLine.InitCureLineSliderMaxValue(moves);
        cureLine.SetCureLineSliderValue(move);
    }

    public void DrawCurves(int moves, IEnumerable<CurePoint> winrate, IEnumerable<CurePoint> lead)
    {
        cureLine.InitialCureLimit(100, moves);
        cureLine.DrawRedLineRenderLine(winrate);
        cureLine.DrawBlueLineRenderLine(lead);
    }

    public void SetThisRoundOrLenCureLineDesc(MoveVerdict verdict)
    {
        Root.Say("winrate_round", StrUtil.GetStr("第{0} 手", verdict.Move));
        Root.Say("OrLenDesc", verdict.Proposed);
        Root.Say("actualCombatDesc", verdict.Played);
        var tag = Root.Child<Label>("actualCombat_evaluate");
        tag.IsVisible = verdict.Grade is not null;
        tag.Content = MoveGrade.Name(verdict.Grade ?? 0);
        foreach (var style in GradeStyles.Values)
            tag.Classes.Set(style, style == GradeStyles.GetValueOrDefault(verdict.Grade ?? 0));
    }

    public void InitLeftAndRightBoard(RoomBriefInfo? before, RoomBriefInfo? after)
    {
        swipe.SetNeighbours(before, after);
        Root.Child<Button>("ChangeRoomUp").IsEnabled = before is not null;
        Root.Child<Button>("ChangeRoomNext").IsEnabled = after is not null;
    }

    public void SetGestureBindStatus(bool maySwipe) => swipe.FollowsPointer = maySwipe;

    void BindBoard(Template root)
    {
        board = root.Child<RezovEvBoard>("MainBoard");
        slider = root.Child<MoveSlider>("SlideChess");
        cureLine = root.Child<CureLine>("CureLine");
        swipe = Object.Add(new RoomSwipe(root, direction => controller.ContinueLastClickSequence(direction)));

        slider.Moved += move => controller.OnNormalSliderValueChanged(move);
        cureLine.OnSliderEvent += (move, _) => controller.OnNormalSliderValueChanged((int)(double)move!);
        board.PointerWheelChanged += OnWheel;
        root.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        root.OnClick("FastForwardBtn", () => controller.SpeedUpBackward());
        root.OnClick("BackChessBtn", () => controller.OneStepBackward());
        root.OnClick("NextChessBtn", () => controller.OneStepForward());
        root.OnClick("FastrewindBtn", () => controller.SpeedUpForward());
        root.OnClick("ChangeRoomUp", () => swipe.ChangeRoomInfo(-1));
        root.OnClick("ChangeRoomNext", () => swipe.ChangeRoomInfo(1));
    }

    void OnWheel(object? sender, PointerWheelEventArgs e)
    {
        wheel -= e.Delta.Y;
        var notches = (int)wheel;
        wheel -= notches;
        if (notches != 0)
            controller.Step(notches);
    }

    void OnKey(object? sender, KeyEventArgs e)
    {
        if (e.Source is TextBox || e.Key is not (Key.Left or Key.Right))
            return;
        controller.Step(e.Key == Key.Left ? -1 : 1);
        e.Handled = true;
    }
}
