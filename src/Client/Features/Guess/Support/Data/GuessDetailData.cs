using support;

namespace Mochuan.Client.Features.Guess;

/// <summary>One of the user's supports in a game that is still running.</summary>
/// <param name="betTime">In Unix seconds.</param>
public sealed record GuessDetailData(string whitename, string blackname, bool supportblack, long betAmount, int stage, long betTime)
{
    /// <summary>The transit server's result for a game that has none yet.</summary>
    public const int GameNotOver = 3;

    public static GuessDetailData Of(proto.MyRoomBetInfo bet) =>
        new(bet.white_name ?? "", bet.black_name ?? "", bet.bet_black == true, bet.bet_amount ?? 0, bet.stage ?? 0, bet.bet_time ?? 0);

    public static GuessDetailData Of(UserUnderwaySupport bet)
    {
        var black = bet.game_users.Find(user => user.stone_color == (int)StoneColor.SC_BLACK);
        return new(
            Name(bet.game_users.Find(user => user != black)), Name(black), black?.uid == bet.bet_uid, bet.bet_money ?? 0, bet.stage ?? 0, bet.bet_time_s ?? 0);

        static string Name(BetGameUserInfo? user) => UserInfoHelp.GetReadableName(user?.nickname ?? "", user?.englishname ?? "");
    }
}
