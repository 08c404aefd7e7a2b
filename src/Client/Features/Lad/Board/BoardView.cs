namespace Mochuan.Client.Features.Lad;

/// <summary>Shows one problem after another on a board, and hands taps to whoever solves or studies it.</summary>
public sealed partial class BoardView
{
    /// <summary>The capture sounds, each with the least number of stones taken that it is played for.</summary>
    static readonly (int Stones, string Sound)[] CaptureSounds = [(6, GameResPath.ChipAll), (3, GameResPath.ChipMany), (1, GameResPath.ChipOneRes)];

    readonly RezovEvBoard board;
    StoneType? stoneType;
    bool showsCoordinates;

    public BoardView(RezovEvBoard board)
    {
        this.board = board;
        board.MayPlayAt = (row, col) => Model.Board.CanMoveAt(col, row);
        Solving = new(this);
        Free = new(this);
    }

    public event Action? Refreshed;

    public ChessBoardModel Model { get; } = new();

    public LadController Solving { get; }

    public FreeStoneController Free { get; }

    /// <summary>Whether the stones played carry their numbers.</summary>
    public bool IsShowRound { get; set; }

    /// <summary>Shows a problem's start. Whatever the former one still had to play is dropped, and no taps are taken.</summary>
    public void LoadSgf(string text)
    {
        StopPutStone();
        board.DropCarriedStone();
        Model.LoadSgfInfo(text);
        RefreshBoard();
    }

    public void Setline(bool show)
    {
        showsCoordinates = show;
        board.SetCoordinates(show);
    }

    /// <summary>Takes taps from now on.</summary>
    public void SetPutType(StoneType type)
    {
        stoneType = type;
        Free.Color = Model.GetStudyColor();
        ShowPointerStone();
    }

    /// <summary>Takes no more taps and plays no more replies.</summary>
    public void StopPutStone()
    {
        Solving.StopAutoPutStone();
        HoldTaps();
    }

    public void HoldTaps()
    {
        stoneType = null;
        ShowPointerStone();
    }

    /// <summary>Lets the user try moves for both sides.</summary>
    public void SetTryStone()
    {
        StopPutStone();
        IsShowRound = true;
        SetPutType(StoneType.FreeMoveLater);
    }

    public void PutStone(int x, int y)
    {
        if (!Model.Board.IsOnBoard(x, y))
            return;
        if (stoneType == StoneType.Lad)
            Solving.LadStone(x, y);
        else if (stoneType == StoneType.FreeMoveLater)
            Free.FreeStone(x, y);
    }

    public void ShowAnswer()
    {
        StopPutStone();
        IsShowRound = true;
        Model.Room.GetCorrectPath();
        RefreshBoard();
    }

    /// <param name="n">-1 goes to the end.</param>
    public void Forward(int n) => Step(Model.Room.Forward(Math.Max(n, 0)));

    /// <param name="n">-1 goes to the start.</param>
    public void Backward(int n) => Step(Model.Room.Backward(Math.Max(n, 0)));

    public void SetForbidFlag(int x, int y) => board.ShowBan(y, x);

    /// <summary>Draws a stone that was just played, with its sounds.</summary>
    public void ShowMove()
    {
        RefreshBoard();
        if (!XmlSetting.Inst.m_bSoundPlayer)
            return;
        ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
        var taken = Model.GetTakenData().Count;
        if (Array.Find(CaptureSounds, entry => taken >= entry.Stones).Sound is { } sound)
            ShareSounds.Inst.PlaySound(sound);
    }

    public void RefreshBoard()
    {
        Model.Board.MarkSetUpStones();
        Model.Board.GetData(out var lines, out var cells, out _);
        board.InitBoard(lines, RezovEvBoard.BoardStyle.Woody, showsCoordinates);
        var numbers = IsShowRound ? SHOW_ROUND_TYPE.ALL_ROUND : SHOW_ROUND_TYPE.NO_ROUND;
        board.RefreshBoard(cells, lines, isTry: false, startRound: 1, Model.Board.currRound, numbers, numberCount: 0);
        ShowPointerStone();
        Refreshed?.Invoke();
    }

    void Step(bool moved)
    {
        if (!moved)
            return;
        if (XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(GameResPath.StoneSoundRes);
        Free.Color = Model.GetStudyColor();
        RefreshBoard();
    }

    void ShowPointerStone() => board.HoverColor = (int)(stoneType switch
    {
        StoneType.Lad => Model.Board.currStone,
        StoneType.FreeMoveLater => Free.Color,
        _ => StoneColor.SC_NONE,
    });
}
