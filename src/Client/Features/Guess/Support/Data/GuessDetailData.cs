using support;

namespace Mochuan.Client.Features.Guess;

/// <summary>One of the user's supports.</summary>
/// <param name="betTime">In Unix seconds.</param>
public sealed record GuessDetailData(string whitename, string blackname, bool supportblack, long betAmount, int stage, long betTime)
{
    public ResultType result { get; init; } = ResultType.GameNotOver;

    /// <summary>What was paid out, the stake included; a loss is negative.</summary>
    public long winAmount { get; init; }

    /// <summary>Known only while the game runs.</summary>
    public (int ServerType, int ServerId, int Number) Room { get; init; }

    public static GuessDetailData Of(proto.MyRoomBetInfo bet) =>
        new(bet.white_name ?? "", bet.black_name ?? "", bet.bet_black == true, bet.bet_amount ?? 0, bet.stage ?? 0, bet.bet_time ?? 0)
        {
            Room = (ServerType.SVR_TYPE_PC_LOBBY, bet.server_id ?? 1, bet.room_no ?? 0),
        };

    public static GuessDetailData Of(UserUnderwaySupport bet)
    {
        var (black, key) = (bet.game_users.Find(user => user.stone_color == (int)StoneColor.SC_BLACK), bet.bet_game_key);
        var white = bet.game_users.Find(user => user != black);
        return new(Name(white), Name(black), black?.uid == bet.bet_uid, bet.bet_money ?? 0, bet.stage ?? 0, bet.bet_time_s ?? 0)
        {
            Room = (key?.svr_type ?? 0, key?.svr_id ?? 0, key?.room_id ?? 0),
        };

        static string Name(BetGameUserInfo? user) => UserInfoHelp.GetReadableName(user?.nickname ?? "", user?.englishname ?? "");
    }

    public static GuessDetailData Of(VSDKMessage.BetHistoryEntry bet) =>
        new(bet.whitename, bet.blackname, bet.supportblack, bet.betAmount, bet.stage, CommonTool.DataTimeToUnix(bet.betTime))
        {
            result = (ResultType?)Numbers.Read<int>(bet.result) ?? ResultType.GameNotOver,
            winAmount = bet.winAmount,
        };
}
