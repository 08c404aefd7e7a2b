using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Play;

/// <summary>What the AI card, the hint and the AI's judgement need of the game.</summary>
public sealed partial class QivGameController
{
    public TryMode Try => tryMode;

    public static bool MayMove => IsMyTurn && !IsGameEnd;

    /// <summary>The position of the game itself, whatever is being tried.</summary>
    public static ReqKatagoParam Position() =>
        ReqKatagoParam.CreateOrleneParm(Room.GetChessData(), Rule) with { scene = pos_judge_svr.SceneType.ST_PLAY };

    public void RefreshBoard() => NeedReRefreshBoard = true;

    /// <summary>Plays a hinted move without asking to confirm it; false where it may not be played.</summary>
    public bool PlayZhiZhaoPoint(SetPiece move)
    {
        if (!MayMove || sentStone is not null)
            Tips.Show(StrUtil.GetStr("还未轮到您落子"), countdownTime: 1);
        else if (!CanPutStone(move.y, move.x))
            Tips.Show(StrUtil.GetStr("此处不能落子"), countdownTime: 1);
        else
        {
            tempStone = (move.y, move.x);
            RefreshBoard();
            return ConfirmPutStone();
        }
        return false;
    }
}
