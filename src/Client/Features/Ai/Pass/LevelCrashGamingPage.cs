/*
 * Plays one run level by level, on the questions that LevelCrashModel holds. ShowQuestion draws
 * the position and its two marked moves; buttons, keys and taps on the board all end in Answer,
 * which asks the server. OnAnswerResult then either ends the run or stores the next question,
 * shows the AI's continuation and counts down to NextLevel. The page of status tells which of
 * these stages holds, while choices.IsEnabled keeps a level from being answered twice.
 */
using game_ai_vs;

namespace Mochuan.Client.Features.Ai;

/// <summary>The levels of the AI pass: a position, two moves to choose from, and after the answer what the AI would play.</summary>
public sealed class LevelCrashGamingPage : EventViewSceneBase
{
    /// <summary>
    /// These values are page numbers of the template's AnswerStatus, and those below of its
    /// AnswerReslt, so they must match the template's order.
    /// </summary>
    const int Over = 0, Waiting = 1, Answered = 2;
    const int NoVerdict = 0, Right = 1, Wrong = 2;
    const int Hearts = 3, LevelsPerRobot = 5, Robots = 10, NumberedMoves = 20;
    const int SecondsToNextLevel = 5, SecondsOfVerdict = 3;

    RezovEvBoard board = null!;
    Pages status = null!, verdict = null!;
    Control choices = null!;
    DelayedCall? countdown, verdictEnd;
    int level;

    public override string SceneName => SceneType.LevelCrashGamingPage;

    /// <summary>
    /// Valid only while the list reaches as far as level, so the next question has to be added
    /// before level goes up.
    /// </summary>
    AiVsQuestion Question => LevelCrashModel.Inst.aiVsQuestions[level];

    /// <summary>A run that is left cannot be taken up again, and the next one may cost points.</summary>
    public override void OnEscapeKeyBack()
    {
        // Leaving asks for confirmation until the run is over, also while a verdict is shown.
        if (status.Page == Over)
            base.OnEscapeKeyBack();
        else
            NewAlert.Confirm(StrUtil.GetStr("正在闯关，确定要退出吗？"), base.OnEscapeKeyBack).DefaultToCancel();
    }

    protected override void Bind(Template root)
    {
        board = root.Child<RezovEvBoard>("MainBoardCom");
        board.InitBoard(BoardSize.BS_19, RezovEvBoard.BoardStyle.Rocky, XmlSetting.Inst.m_AxisPlayerState);
        Object.Add(new Skins.SkinnedBoard(board, ChessBoardSkinType.AI)).Dress();
        (status, verdict, choices) = (root.Pages("AnswerStatus"), root.Pages("AnswerReslt"), root.Child<Panel>("choices"));
        root.OnClick("chooseA", () => Answer(AnswerType.AnswerTypeA));
        root.OnClick("chooseB", () => Answer(AnswerType.AnswerTypeB));
        root.OnClick("NextStageBtn", NextLevel);
        root.OnClick("ResultBtn", ShowResult);
        root.OnClick("BackBtn", OnEscapeKeyBack);
        board.PointTapped += OnBoardTapped;
        board.Loaded += (_, _) => board.Focus();
        // Other keys give null, which Answer ignores.
        Layer.KeyDown += (_, key) => Answer(key.Key switch { Key.A => AnswerType.AnswerTypeA, Key.B => AnswerType.AnswerTypeB, _ => null });
        root.Pages("LeftHeart").Page = Hearts;
        ShowQuestion();
    }

    void ShowQuestion()
    {
        (status.Page, verdict.Page, choices.IsEnabled) = (Waiting, NoVerdict, true);
        Root.Say("thisStage", StrUtil.GetStr("第{0}关", level + 1));
        var side = CandidateText.GetColorDesc(LevelCrashModel.SideToPlay(Question));
        Root.Say("thisStageDesc", StrUtil.GetStr("{0}棋最佳的下一手是？", side));
        ChangeAvatar();
        var moves = Question.base_move.Count;
        board.RefreshBoard(LevelCrashModel.GetBoardCell(Question.base_move), BoardSize.BS_19, isTry: false, moves, moves + 1, SHOW_ROUND_TYPE.NO_ROUND, 0);
        board.ShowBoardFloatLayer(LevelCrashModel.GetAnswerMarks(Question), BoardSize.BS_19, bindEvent: false);
    }

    /// <summary>Each robot waits at a place of its own, further up the river.</summary>
    void ChangeAvatar()
    {
        // Five levels share a robot: level index 12 gives 12 / 5 = 2, robot C. Index 45 reaches J,
        // the tenth, and later levels stay with it.
        var robot = (char)('A' + Math.Min(level / LevelsPerRobot, Robots - 1));
        Root.Child<Picture>("avatar").Address = $"ui://LevelCrash/robot_{robot}";
        Root.Child<Picture>("bottomBG").Address = $"ui://LevelCrash/ground_{robot}";
    }

    void ShowContinuation()
    {
        board.HideBoardFloatLayer();
        // Numbering starts at the first move after the question's position: with 30 base moves and
        // 6 of the AI, first is 31 and the last argument for the round is 37.
        var (first, all) = (Question.base_move.Count + 1, Question.base_move.Concat(Question.ai_move).ToList());
        board.RefreshBoard(LevelCrashModel.GetBoardCell(all), BoardSize.BS_19, isTry: false, first, all.Count + 1, SHOW_ROUND_TYPE.LAST_ROUND, NumberedMoves);
    }

    void OnBoardTapped(RezovEvBoard.RowCol point)
    {
        if (IsAt(Question.answer?.answer_a))
            Answer(AnswerType.AnswerTypeA);
        else if (IsAt(Question.answer?.answer_b))
            Answer(AnswerType.AnswerTypeB);
        else if (status.Page == Waiting)
            Tips.Show(StrUtil.GetStr("请点下方AB按钮选择哦"), countdownTime: 1);

        // In a move x is the column and y the row, and a missing coordinate counts as 0. A missing
        // move matches no point.
        bool IsAt(game_ai_vs.SetPiece? move) => move is not null && (move.x ?? 0, move.y ?? 0) == (point.col, point.row);
    }

    async void Answer(AnswerType? answer)
    {
        // The choices stay disabled from the first answer until the next question, so further
        // clicks, keys and taps are dropped. Only a request without a reply enables them again,
        // for another try at the same level.
        if (answer is null || !choices.IsEnabled)
            return;
        // The buttons go, and the keys would then reach nobody.
        board.Focus();
        choices.IsEnabled = false;
        if (await AiGameCommand.AnswerAiVsQuestionRequest(this, answer.Value, Question.question_index ?? 0) is { Reply: { } reply })
            OnAnswerResult(reply);
        else
            choices.IsEnabled = true;
    }

    public void OnAnswerResult(AnswerAiVsQuestionResponse reply)
    {
        verdict.Page = reply.answer_right == true ? Right : Wrong;
        // A player who goes on early may answer again within three seconds; the old timer would
        // then wipe the new verdict.
        verdictEnd?.Stop();
        verdictEnd = Delay(SecondsOfVerdict, () => verdict.Page = NoVerdict);
        Root.Pages("LeftHeart").Page = Math.Clamp(reply.health_point ?? 0, 0, Hearts);
        if (reply.wallpaper_url is { Length: > 0 } wallpaper)
            ImageLoader.AsyncDownloadImage(wallpaper);
        // A reply without a next question also ends the run, as there would be nothing to show.
        if (reply.game_over == true || reply.next_question is null)
        {
            status.Page = Over;
            ShowResult();
            return;
        }
        // Must come before the countdown, because NextLevel makes ShowQuestion read this entry.
        LevelCrashModel.Inst.aiVsQuestions.Add(reply.next_question);
        ShowContinuation();
        status.Page = Answered;
        var seconds = SecondsToNextLevel;
        // The direct call shows 5 at once. The ticks then show 4, 3, 2, 1 and 0, and the one that
        // shows 0 brings seconds to -1 and moves on.
        Count();
        countdown = Repeat(1, 1, Count);

        void Count()
        {
            Root.Say("nextStageDesc", StrUtil.GetStr("下一关 {0}s", seconds));
            if (--seconds < 0)
                NextLevel();
        }
    }

    void NextLevel()
    {
        // Both the button and the countdown come here; whichever is second finds the status at
        // Waiting and must not skip a level.
        if (status.Page != Answered)
            return;
        countdown?.Stop();
        level++;
        board.Focus();
        ShowQuestion();
    }

    /// <summary>When the result does not come, its button asks again.</summary>
    async void ShowResult()
    {
        var button = Root.Child<Button>("ResultBtn");
        // Stays disabled once the result page has been asked for with success.
        button.IsEnabled = false;
        button.IsEnabled = !await AiPassController.Inst.ShowResult(this);
    }
}
