namespace Mochuan.Client.Features.Lad;

/// <summary>The problem editor: first the position with its marks and title, then up to four answers.</summary>
public sealed class LADEditor(Bounty bounty) : LADPage
{
    const int MostAnswers = 4, NoStoneYet = -1;
    const string Punctuation = " .,!?'-:;()。、！？";

    /// <summary>By <see cref="QueMode"/>.</summary>
    static readonly string[] Prompts = ["只摆黑子", "只摆白子", "可在棋子和交叉点上标记△符号", "可在棋子和交叉点上标记字母", "可删除某一标记和某一棋子"];

    Choice tabs = null!, tools = null!;
    TextBox input = null!;
    EditMode EditModeType;

    /// <summary>The saved answer that the board shows; null while it shows the one being entered.</summary>
    int? chooseAnsBranch;

    enum EditMode
    {
        QuestionEdit,
        AnswerEdid,
    }

    enum QueMode
    {
        Black,
        White,
        Mark,
        Letter,
        Rubber,
    }

    public override LADstatus Mode => LADstatus.Edit;

    protected override string FootAddress => "ui://LADLibrary/Edit";

    static vector<SetPiece> Stones => Room.GetChessData().setPiece.initBranch;

    static int AnswerCount => Room.GetAllPath().Count;

    static StoneColor First => Room.gameInfo.Sente;

    QueMode QueModeType => (QueMode)tools.Page;

    StoneColor ToolColor => QueModeType switch
    {
        QueMode.Black => StoneColor.SC_BLACK,
        QueMode.White => StoneColor.SC_WHITE,
        _ => StoneColor.SC_NONE,
    };

    bool HasUnsavedMoves => chooseAnsBranch is null && !Room.m_editBranch.empty;

    /// <summary>A button for each answer; right and wrong ones are counted apart.</summary>
    public static void ShowAnsBranch(ItemsControl list, int? shown, Action<int> choose)
    {
        var answers = Room.GetAllPath();
        list.ShowRows(answers.Index(), "ui://LADLibrary/Branch", (row, answer) =>
        {
            var number = answers.Take(answer.Index + 1).Count(other => other.correct == answer.Item.correct);
            var caption = row.Child<IconText>("Caption");
            (caption.Kind, caption.Text) = (answer.Item.correct ? "check" : "close", StrUtil.GetStr(answer.Item.correct ? "正解图{0}" : "错误图{0}", number));
            var classes = row.Child<Button>("Branch").Classes;
            classes.Set("primary", answer.Index == shown);
            classes.Set("river", answer.Index != shown);
            row.OnClick("Branch", () => choose(answer.Index));
        });
    }

    public override void Back()
    {
        if (Stones.empty)
            Leave();
        else
            NewAlert.Confirm(StrUtil.GetStr("题目还没有发布，确定离开吗？"), Leave).DefaultToCancel();

        static void Leave()
        {
            LADDraft.Clear();
            LADListView.Open(LADListstatus.LadList);
        }
    }

    protected override void Bind()
    {
        input = View.Frame.Child<TextBox>("QuestionNameInput");
        input.TextChanged += OnTyped;
        WhenDestroyed(() => input.TextChanged -= OnTyped);
        tabs = new(Foot.Child<Panel>("tabs"), ChooseTab);
        tools = new(Foot.Child<Panel>("QuestionEdit"), Refresh);
        Foot.OnClick("BlackFirstBtn", () => ChooseFirst(StoneColor.SC_BLACK));
        Foot.OnClick("WhiteFirstBtn", () => ChooseFirst(StoneColor.SC_WHITE));
        Foot.OnClick("CancelBtn", Retract);
        Foot.OnClick("CorrectBtn", () => SaveAnswer(correct: true));
        Foot.OnClick("WrongBtn", () => SaveAnswer(correct: false));
        Foot.OnClick("RewardBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new BountyView(bounty, Refresh)));
        Foot.OnClick("PreviewBtn", Preview);
        foreach (var mark in Stones.SelectMany(stone => stone.referencePoints).Where(mark => mark.type == ReferencePointType.RPT_ALPHABET))
            Room.ladEditLetterList.AddLetter(mark.character - 'A');
        Room.Reset();
        ShowProblem(StrUtil.GetStr("编辑"));
        ShowEditMode(AnswerCount > 0 ? EditMode.AnswerEdid : EditMode.QuestionEdit);
    }

    /// <summary>Titles and comments hold letters and digits. Chinese does without blanks and stops; sentences of other languages need them.</summary>
    public static bool Allows(string text, Language writer) =>
        !UtilityTools.CheckSpecial(writer.IsChinese ? text : string.Concat(text.Where(letter => !Punctuation.Contains(letter))));

    static void Tell(string text) => NewAlert.ShowAlert(StrUtil.GetStr(text), AlertType.Ok);

    static bool HasRoomForAnswer()
    {
        if (AnswerCount >= MostAnswers)
            Tell("答案最多4个");
        return AnswerCount < MostAnswers;
    }

    /// <summary>The field holds the title while the position is set up, and then the comment of the next move.</summary>
    void ShowEditMode(EditMode mode)
    {
        EditModeType = mode;
        Foot.Pages("tab").Page = tabs.Page = (int)mode;
        tools.Page = (int)QueMode.Black;
        input.Text = mode == EditMode.QuestionEdit ? Room.GetTitle() : "";
        input.PlaceholderText = StrUtil.GetStr(mode == EditMode.QuestionEdit ? "题目名称" : "下一手的解说");
        Refresh();
    }

    void ChooseTab(int tab)
    {
        tabs.Page = (int)EditModeType;
        if (tab == (int)EditModeType)
            return;
        if (EditModeType == EditMode.QuestionEdit)
            BeginAnswers();
        else if (AnswerCount == 0 && !HasUnsavedMoves)
            BeginAgain();
        else
            NewAlert.Confirm(StrUtil.GetStr("是否删除已编结果，重新出题？"), BeginAgain).DefaultToCancel();
    }

    void BeginAnswers()
    {
        if (Stones.empty)
            Tell("请先编辑题干再编辑答案？");
        else if (TypedText() is { } title)
        {
            Room.SetTitle(title);
            ShowEditMode(EditMode.AnswerEdid);
        }
    }

    void BeginAgain()
    {
        DropAnswers(StoneColor.SC_NONE);
        ShowEditMode(EditMode.QuestionEdit);
    }

    void DropAnswers(StoneColor first)
    {
        Room.GetChessData().Init(Room.GetChessData().board.size, initPieces: Stones.Clone());
        StartLine(first);
    }

    void StartLine(StoneColor first)
    {
        chooseAnsBranch = null;
        Room.EditInitColor(first);
        Refresh();
    }

    /// <summary>Null, after telling the user, when the field holds a character that is not allowed.</summary>
    string? TypedText()
    {
        var text = input.Text ?? "";
        if (Allows(text, Language.Current))
            return text;
        var rule = Language.Current.IsChinese ? "只能用文字和数字，不能有空格或符号" : "只能用文字、数字和常用标点";
        NewAlert.ShowAlert($"{StrUtil.GetStr("含有非法字符")}\n{StrUtil.GetStr(rule)}", AlertType.Ok);
        return null;
    }

    void ChooseFirst(StoneColor color)
    {
        var question = color == StoneColor.SC_BLACK ? "确定将本题从白先设为黑先，\n重新出题？" : "确定将本题从黑先设为白先，\n重新出题？";
        if (First != StoneColor.SC_NONE && First != color)
            NewAlert.Confirm(StrUtil.GetStr(question), () => DropAnswers(color)).DefaultToCancel();
        // Chosen again, the colour must not cost the moves that are not saved yet.
        else if (!HasUnsavedMoves && HasRoomForAnswer())
            StartLine(color);
        Refresh();
    }

    void SetUp(int x, int y)
    {
        switch (QueModeType)
        {
            case QueMode.Black or QueMode.White:
                Room.EditInitPutStone(x, y, ToolColor);
                LADPutStoneView.PlayStoneSound();
                break;
            case QueMode.Rubber:
                Room.EditInitRefErase(x, y);
                Room.EditInitStoneErase(x, y);
                break;
            default:
                var mark = QueModeType == QueMode.Mark ? ReferencePointType.RPT_TRIANGLE : ReferencePointType.RPT_ALPHABET;
                if (Room.EditInitPutRefpoint(x, y, mark) == NoStoneYet)
                    Tell("请先放棋子再放标记");
                break;
        }
        // It may have been typed before there was a stone to carry it.
        Room.SetTitle(input.Text ?? "");
        Refresh();
    }

    void AddMove(int x, int y)
    {
        if (First == StoneColor.SC_NONE)
        {
            Tell("请设置先手棋子颜色");
            return;
        }
        if (!HasRoomForAnswer() || TypedText() is not { } comment)
            return;
        if (chooseAnsBranch is not null)
            StartLine(First);
        if (!Room.EditPutStone(x, y))
        {
            View.PutStone.DrawBan();
            return;
        }
        Room.EditSetComment(comment);
        input.Text = "";
        LADPutStoneView.PlayStoneSound();
        Refresh();
    }

    /// <summary>A saved answer that is shown is taken out of the problem, to be edited and saved again.</summary>
    void Retract()
    {
        if (chooseAnsBranch is { } shown)
            Room.EditRebuild(Room.GetAllPath()[shown]);
        chooseAnsBranch = null;
        Room.EditRetract();
        Refresh();
    }

    void SaveAnswer(bool correct)
    {
        if (!HasRoomForAnswer())
            return;
        if (!Room.EditInsertBranch(correct))
            Tell("答案编辑失败，请检查答案是否重复");
        StartLine(First);
    }

    void ShowAnswer(int index)
    {
        if (HasUnsavedMoves)
            Tell("请保存当前答案再查看变化图！");
        else if (chooseAnsBranch == index)
            StartLine(First);
        else
        {
            chooseAnsBranch = index;
            Room.SwitchToBranch(Room.GetAllPath()[index]);
            Refresh();
        }
    }

    void Preview()
    {
        if (HasUnsavedMoves)
            Tell("棋盘上的答案还没有保存，请先标为正解或错误");
        else if (AnswerCount == 0)
            Tell("请先编辑题目，再进入预览模式");
        else if (!Room.GetAllPath().Exists(answer => answer.correct))
            Tell("至少一个正解答案");
        else if (bounty.IsSet)
            Open();
        else
            NewAlert.Confirm(StrUtil.GetStr("有未输入悬赏信息，确定进入预览模式？"), Open);

        void Open() => View.ShowLAD(new LADPreview(bounty));
    }

    void Refresh()
    {
        var setsUp = EditModeType == EditMode.QuestionEdit;
        View.SiHuoTiRefresh();
        View.PutStone.Take(setsUp ? SetUp : AddMove, setsUp ? ToolColor : First == StoneColor.SC_NONE ? First : Room.GetChessData().board.currStone);
        Foot.Child<RadioButton>("BlackFirstBtn").IsChecked = First == StoneColor.SC_BLACK;
        Foot.Child<RadioButton>("WhiteFirstBtn").IsChecked = First == StoneColor.SC_WHITE;
        Foot.SetGObjectVisble("PromptText", AnswerCount == 0);
        Foot.Say("PromptText", StrUtil.GetStr(setsUp ? Prompts[tools.Page] : First switch
        {
            StoneColor.SC_BLACK => "标记本题为黑先",
            StoneColor.SC_WHITE => "标记本题为白先",
            _ => "请在棋盘上输入答案手顺",
        }));
        Foot.Child<IconText>("RewardLabel").Text = bounty.IsSet ? bounty.Text : StrUtil.GetStr("悬赏");
        ShowAnsBranch(Foot.Child<ItemsControl>("AnswerBtn"), chooseAnsBranch, ShowAnswer);
        LADDraft.Store(Room);
    }

    void OnTyped(object? sender, TextChangedEventArgs e)
    {
        if (EditModeType != EditMode.QuestionEdit)
            return;
        Room.SetTitle(input.Text ?? "");
        LADDraft.Store(Room);
    }
}
