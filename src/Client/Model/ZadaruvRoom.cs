namespace Mochuan.Client.Model;

/// <summary>The problem of a battle or of the question bank, with a study board beside it on which moves are tried.</summary>
public sealed class ZadaruvRoom
{
    LADRoom ladRoom = new();
    RefBookRoom refRoom = new();

    public bool IsTry { get; private set; }
    public bool IsSeeAnswer { get; private set; }

    /// <summary>The record shown: the problem, or the moves being tried.</summary>
    public ChessData chessData => IsTry ? refRoom.chessData : ladRoom.chessData;

    public bool InitWithSGFString(string sgfInfo)
    {
        ladRoom = new();
        IsTry = IsSeeAnswer = false;
        return ladRoom.Open(sgfInfo);
    }

    public void SeeAnswer() => IsSeeAnswer = ladRoom.GetCorrectPath();

    /// <summary>Back to the start of the problem.</summary>
    public void EndSeeAnswer()
    {
        ladRoom.Reset();
        IsSeeAnswer = false;
    }

    /// <summary>Begins to try moves from the position shown.</summary>
    public void StartTry()
    {
        refRoom = new();
        refRoom.CreateNewBranch(ladRoom);
        IsTry = true;
    }

    public void StopTry() => IsTry = false;

    /// <summary>A move of the user: tried freely, or judged as the problem room does.</summary>
    public PutStoneResult PutStone(int row, int col, out int correct)
    {
        if (!IsTry)
            return ladRoom.PutStone(col, row, out correct);
        correct = 0;
        var result = refRoom.PutStoneLocal(col, row);
        return result == PutStoneResult.PUTSTONE_SUCCESS ? PutStoneResult.PUTSTONE_TRY_PUT_SUCCESS : result;
    }

    /// <summary>The problem's reply; correct is 2 when the line ends with it.</summary>
    public void MoveNextStep(out int correct)
    {
        correct = 0;
        if (!IsTry)
            ladRoom.GetNextMove(out correct);
    }

    public bool IsLastRound => !IsTry && ladRoom.IsLastRound;
    public string GetCurComment() => ladRoom.GetCurrentComment();

    public void Forward(int hand)
    {
        if (IsTry)
            refRoom.chessData.Forward(hand);
        else
            ladRoom.Forward(hand);
    }

    public void Backward(int hand)
    {
        if (IsTry)
            refRoom.chessData.Backward(hand);
        else
            ladRoom.Backward(hand);
    }
}
