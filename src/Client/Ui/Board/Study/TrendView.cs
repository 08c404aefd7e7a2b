namespace Mochuan.Client.Ui.Board;

/// <summary>The judgement of a position on a screen: marks on its board, and the table "ui://Study/JudgeForm".</summary>
public sealed class TrendView(RezovEvBoard board, Template form) : Component
{
    /// <summary>Counts the openings and closings: an answer is for the position that was shown when it was asked for.</summary>
    int turn;

    public event Action? Changed;

    /// <summary>A judgement is shown or on its way.</summary>
    public bool IsTrend { get; private set; }

    public void ShowTrend(BoardData position, GameRule rule, string chessId, string whiteName, string blackName) =>
        ShowTrend(PosJudgement.TrendRequest(position, rule, chessId), position.size, whiteName, blackName);

    public async void ShowTrend<T>(Task<T> request, int boardSize, string whiteName, string blackName) where T : IJudgement
    {
        var asked = Switch(true);
        var judgement = await request.For(this);
        if (asked != turn)
            return;
        if (judgement.Failure is { } failure)
        {
            CloseTrend();
            Tips.Show(failure);
            return;
        }
        board.ShowTrendPoints(judgement.JudgeResultString, boardSize);
        judgement.Form(whiteName, blackName).ShowIn(form);
        form.IsVisible = true;
    }

    public void CloseTrend()
    {
        if (!IsTrend)
            return;
        board.HideAllTrendPoint();
        form.IsVisible = false;
        Switch(false);
    }

    int Switch(bool isOn)
    {
        IsTrend = isOn;
        turn++;
        Changed?.Invoke();
        return turn;
    }
}
