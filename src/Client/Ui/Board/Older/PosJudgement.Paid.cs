namespace Mochuan.Client.Ui.Board;

public static partial class PosJudgement
{
    const int FreeOnesUsedUp = 130004;

    /// <summary>The judgement that costs coins once the free ones of a game are used up.</summary>
    /// <returns>No judgement where the coins do not suffice; the notice tells of that, or of the cost, and is otherwise empty.</returns>
    public static async Task<(PosJudegeRespone? Judgement, string Notice)> TrendRequestNoCost(BoardData board, GameRule rule, string chessId)
    {
        var reply = await Post("PositionalJudgement", chessId, Position(board, rule));
        var result = reply.GetJsonInt("result");
        if (result < 0)
            return (null, StrUtil.GetStr("墨币不足，去商城购买一些吧。"));
        var notice = result != FreeOnesUsedUp ? "" : StrUtil.GetStr(
            "本局您使用形势判断已超{0}次，消耗{1}墨币/次。\n本局不再提示", reply.GetJsonString("max_free_count"), Math.Abs(reply.GetJsonInt("cost_money")));
        var judgement = Read(reply);
        return (judgement with { BlackPoints = (int)judgement.BlackPoints, WhitePoints = (int)judgement.WhitePoints }, notice);
    }
}
