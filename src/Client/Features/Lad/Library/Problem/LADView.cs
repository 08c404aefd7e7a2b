namespace Mochuan.Client.Features.Lad;

/// <summary>The library's problem screen: a board between a head and a foot, which the page of the present mode fills.</summary>
public sealed partial class LADView : EventViewSceneBase
{
    ShareBoard board = null!;
    LADPage? page;

    public override string SceneName => SceneType.LADQuestionScene;

    public LADPutStoneView PutStone { get; private set; } = null!;

    public Template Frame => Root;

    /// <summary>Opens the editor on the unfinished problem, or on an empty board.</summary>
    public static void OpenEditor()
    {
        if (LADDraft.Restore() is { } draft)
            RoomManage.getLADRoom = draft;
        else
            RoomManage.GetNewLADRoom().EditInitBoard();
        Open(() => new LADEditor(new()));
    }

    public static void OpenRush(LADData problem)
    {
        if (Load(problem.content))
            Open(() => new LADRush(problem));
    }

    public static async void OpenOwn(Component owner, uint itemId)
    {
        if (await LADCommands.OpenAMakeQuestionReq(owner, itemId) is { Reply: { } reply } && Load(ProblemText.Of(reply.item?.sgf_data)))
            Open(() => new LADOwnProblem(reply));
    }

    public static void Open(Func<LADPage> page)
    {
        if (AppUIManager.Inst.CreatSceneUI(SceneType.LADQuestionScene))
            ((LADView)SceneMgr.Inst.CurrentScene!).ShowLAD(page());
    }

    /// <summary>Null, after telling the user, for a text that is no sound problem.</summary>
    public static LADRoom? Read(string sgf, bool crops = true)
    {
        var room = ProblemText.Read(sgf, crops);
        if (room is null)
            NewAlert.ShowAlert(StrUtil.GetStr("这道题的内容有误，无法打开"), AlertType.Ok);
        return room;
    }

    /// <summary>Makes a text the problem room's problem. A refused one, or one that comes when nobody waits for it, leaves the room as it was.</summary>
    public static bool Load(string sgf)
    {
        if (!AppUIManager.Inst.IsWaitedFor || Read(sgf) is not { } room)
            return false;
        RoomManage.getLADRoom = room;
        return true;
    }

    public static void ShowHelp() => HelpTips.Show(
        StrUtil.GetStr("摆好题干，再编入正解和错误的变化，就可以发布。把题目的链接发给棋友，棋友在首页粘贴（Ctrl+V）即可作答，先答对的人平分悬赏。"),
        StrUtil.GetStr("棋友出题"));

    /// <summary>Draws what a room shows, its moves numbered from a round on. After the first move only set-up stones keep their marks.</summary>
    public static void Draw(ShareBoard board, Room room, int startRound = 1)
    {
        var record = room.GetChessData();
        record.board.GetData(out var lines, out var cells, out _);
        board.ResetBoard();
        board.SetBoardSize(lines);
        board.SetPieceSoundEffectState(false);
        board.RefreshBoard(cells, startRound, record.board.currRound);
        foreach (var mark in record.setPiece.initBranch.SelectMany(stone => stone.referencePoints))
        {
            if (record.board.currRound > 1 && cells[mark.y, mark.x] is { stone: StoneColor.SC_NONE } or { round: > 0 })
                continue;
            if (mark.type == ReferencePointType.RPT_ALPHABET)
                board.ShowLADLetter(mark.y, mark.x, mark.character);
            else if (mark.type == ReferencePointType.RPT_TRIANGLE)
                board.ShowMark(mark.y, mark.x, ObjectBoard.ShareBoardMarkType.Triangle);
        }
    }

    /// <summary>What the problem says at the move shown; without a word, who moves first.</summary>
    public static string TopicOf(LADRoom room) => room.GetCurrentComment() is { Length: > 0 } comment
        ? StrUtil.GetStrVariable(comment)
        : StrUtil.GetStr(room.gameInfo.Sente == StoneColor.SC_WHITE ? "白先" : "黑先");

    /// <summary>The former page ends with its requests and timers.</summary>
    public void ShowLAD(LADPage next)
    {
        page?.Object.Destroy();
        page = next;
        AppData.Inst.LADType = next.Mode;
        Root.Pages("mode").Page = (int)next.Mode;
        PutStone.Release();
        new SceneObject(Object).Add(next).Open(this);
    }

    public void SiHuoTiRefresh() => Draw(board, RoomManage.getLADRoom);

    public override void OnEscapeKeyBack() => page?.Back();

    protected override void Bind(Template root)
    {
        board = root.Child<ShareBoard>("board");
        PutStone = new(board);
        root.OnClick("Back", OnEscapeKeyBack);
        root.OnClick("wen", ShowHelp);
        root.OnClick("Setting", Entrances.Open.Settings);
        this.Listen(eEventType.GAME_SETTING_IS_CHANGED, _ => ShowCoordinates());
        ShowCoordinates();
    }

    void ShowCoordinates() => board.SetCoordinates(XmlSetting.Inst.m_AxisWatchState);
}
