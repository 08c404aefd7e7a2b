using Mochuan.Client.Features.Share;
using proto.game;
using InviteType = Mochuan.Rules.Model.InviteType;

namespace Mochuan.Client.Features.Play;

/// <summary>The link by which others can watch the game.</summary>
public sealed partial class QivGameController
{
    public void NewGameH5URLShare()
    {
        if (ShareView.RefusesGuest())
            return;
        const int RoomType = 1, StatisticsShareType = 3, Support = 0, Roroze = 1;
        var (room, id, urls) = (GameSvrMgr.Inst.GetRoomKey(), GameSvrMgr.Inst.Chess_id, GameUrlConfigManager.Inst);
        var title = StrUtil.GetStr("【网络对局】");
        var players = $"{Describe(PlayerMgr.Inst.SelfUserInfo)} VS {(PlayerMgr.IsOpponentHidden ? "?" : Describe(PlayerMgr.Inst.OpponentUserInfo))}";
        object?[] game = [room.server_id, room.server_type, room.room_id, room.create_time, id, Rule.boardSize];
        var look = view.BoardLook;
        var client = CorvinCommon.GetClientType;
        var link = Rule.InviteType == InviteType.IT_MANUAL
            ? ShareManager.Link(urls.FriendGamingShareURL, [.. game, Support, "4.2.01", title, players, RoomType, StatisticsShareType, client, .. look])
            : ShareManager.Link(urls.RorozeH5GamingShareURL, [.. game, Roroze, StatisticsShareType, client, Support, RoomType, .. look]);
        ShareView.ShowLink(title, GetTitleDesc(), players, link);

        static string Describe(GameUserInfo? user)
        {
            var player = PlayerBlock.Of(user);
            return $"{player.Name}[{player.Grade}]";
        }
    }
}
