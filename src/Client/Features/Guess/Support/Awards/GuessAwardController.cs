using support;

namespace Mochuan.Client.Features.Guess;

/// <summary>Decides whether, and in which window, the user is told what a support has brought.</summary>
public static class GuessAwardController
{
    static string Screen => SceneMgr.Inst.CurSceneName;

    /// <summary>Nobody is disturbed while buying, playing or taking a photo.</summary>
    static bool IsBusy => SceneType.IsQivShopScene(Screen) || Screen is SceneType.GamingScene or SceneType.QivPhotoRecognitionScene;

    static proto.game.RoomKey? Watched => Screen == SceneType.GrandstandScene ? RoomManage.getLiveRoom.Key : null;

    public static void FirstSupportOfTheDay(string message, bool offersAdvert) => Open(new FirstSupportAwardView(message, offersAdvert));

    public static void GuessAwardResult(BetResultNotify result, BetGameKey key)
    {
        UserInfoData.Inst.UpdateSelfInfo();
        if (result.player_bet_sum is not { my_gross_win_money: > 0 and { } won } sum)
            return;
        Tell(won, sum.my_bet_money, Watched is { } room && room.room_id == key.room_id
            ? new GuessAwardView(won, sum.my_bet_money ?? 0, sum.my_bet_rank ?? 0)
            : new GuessAwardView3(won, Player(StoneColor.SC_WHITE), Player(StoneColor.SC_BLACK)));

        GuessAwardView3.Player Player(StoneColor side) => result.bet_game_users.Find(user => user.stone_color == (int)side) is { } user
            ? new(
                UserInfoHelp.GetUserShowName(user.country ?? 0, user.nickname ?? "", user.englishname ?? ""),
                UserInfoHelp.GetAttestationSprite(user.occupation ?? 0, user.grade ?? 0, user.ai ?? 0, user.gender ?? 0, user.ye6 ?? 0),
                HasWon: user.uid == result.winner_uid)
            : new();
    }

    public static void GuessAwardOldResult(proto.MyBetResultResponse result)
    {
        UserInfoData.Inst.UpdateSelfInfo();
        if (result is not { result: 1 or 2, my_win_amount: > 0 and { } won })
            return;
        Tell(won, result.my_total_bet, Watched is { } room && (room.room_id, room.server_id) == (result.room_no, result.server_id)
            ? new GuessAwardView(won, result.my_total_bet ?? 0, result.my_site ?? 0)
            : new GuessAwardView3(won, Player(result.white_info), Player(result.black_info)));

        static GuessAwardView3.Player Player(proto.PlayerInfo? user) => user is null ? new() : new(
            UserInfoHelp.GetUserShowName(user.country, user.nickname, user.username),
            UserInfoHelp.GetAttestationSprite(
                user.occupation ?? 0, user.grade, user.ai_certification ?? 0, user.gender ?? 0, user.amateur_certification ?? 0));
    }

    /// <summary>A stake that nobody has staked against only comes back, also to one who has backed the loser.</summary>
    static void Tell(long won, long? staked, AwardView window)
    {
        if (won == staked)
            window.Title = StrUtil.GetStr("支持退还");
        Open(window);
    }

    static void Open(AwardView window)
    {
        if (!IsBusy)
            AppUIManager.Inst.OpenFGUIByWindow(window);
    }
}
