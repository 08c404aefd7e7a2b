using GameUserInfo = proto.game.GameUserInfo;

namespace Mochuan.Online;

/// <summary>The players of the current game, or of the last one.</summary>
public sealed class PlayerMgr : SessionSingleton<PlayerMgr>
{
    public IReadOnlyList<GameUserInfo> game_users { get; private set; } = [];

    public GameUserInfo? SelfUserInfo => Of(UserInfoData.Inst.Self.uid);

    public GameUserInfo? OpponentUserInfo => game_users.FirstOrDefault(user => user.uid != UserInfoData.Inst.Self.uid);

    /// <summary>The first moves of some games are played without knowing against whom.</summary>
    public static bool IsOpponentHidden =>
        RoomManage.PlayRoomInst is var room && room.GetChessData().setPiece.GetLastViewRound() < room.gameInfo.rule.hide_opponent_info_step;

    public GameUserInfo? BlackUserInfo => Of(StoneColor.SC_BLACK);

    public GameUserInfo? WhiteUserInfo => Of(StoneColor.SC_WHITE);

    public void SetGameUserInfo(IReadOnlyList<GameUserInfo> users) => game_users = users;

    public GameUserInfo? Of(StoneColor color) => game_users.FirstOrDefault(user => user.stone_color == (int)color);

    public GameUserInfo? Of(long? uid) => game_users.FirstOrDefault(user => user.uid == uid);

    /// <summary>The colour of a player; none for anybody else.</summary>
    public StoneColor ColorOf(long? uid) => (StoneColor)(Of(uid)?.stone_color ?? 0);
}
