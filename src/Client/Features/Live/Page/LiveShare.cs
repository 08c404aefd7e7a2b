using Mochuan.Client.Features.Guess;
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Live;

/// <summary>The link to the watched room, and the texts of its card.</summary>
public static class LiveShare
{
    const int Tournament = 1, OnlineGame = 2, PlayersBroadcast = 4;

    static int ShowType => (int)LiveInfo.Inst.IShowType;

    public static void Open(RezovEvBoard board)
    {
        if (ShareView.RefusesGuest())
            return;
        if (LiveInfo.IsGuessNextHandRoom)
            NewAlert.ShowAlert(StrUtil.GetStr("本房间暂不支持分享"), AlertType.Ok);
        else
            ShareView.ShowLink(MakeLiveH5ShareType(), MakeShareRoomName(), MakeShareDesc(), H5shareMaker(board));
    }

    /// <param name="board">The page behind the link takes its skins.</param>
    public static string H5shareMaker(RezovEvBoard board)
    {
        var (info, key) = (LiveInfo.Inst, BroadcastCommand.Inst.CurBrocastRoomKey);
        return ShareManager.Link(
            GameUrlConfigManager.Inst.UniH5LiveShareURL,
            [key.server_id, key.server_type, key.room_id, key.create_time, info.ChessID, LiveInfo.Game.rule.boardSize,
            AppData.Inst.IsThisRoomGuessingEnabled(info.PCRoomID, info.IsBettingRoom) ? 1 : 0, "4.0.0",
            MakeLiveH5ShareType() + MakeShareRoomName(), MakeShareDesc(), ShowType is Tournament or PlayersBroadcast ? 4 : 1, 1, CorvinCommon.GetClientType,
            .. board.Look]);
    }

    static string MakeLiveH5ShareType() => StrUtil.GetStr(ShowType switch
    {
        Tournament => "【大赛直播】",
        OnlineGame => "【网络对局】",
        PlayersBroadcast => "【玩家直播】",
        _ => "【墨川围棋】",
    });

    /// <summary>Without an explanation in angle brackets. Ordinary ranked games have no name worth telling.</summary>
    static string MakeShareRoomName()
    {
        var name = LiveInfo.Inst.RoomName;
        if (name.Contains('<') && name.Contains('>'))
            name = name[..name.IndexOf('<')];
        return StrUtil.GetStr(name) == StrUtil.GetStr("升降级") ? "" : StrUtil.GetStr(name);
    }

    static string MakeShareDesc()
    {
        var (black, white) = (GrandStandController.Describe(LiveInfo.Game.blackPlayer), GrandStandController.Describe(LiveInfo.Game.whitePlayer));
        return ShowType == PlayersBroadcast ? $"{black.Name} VS {white.Name}" : $"{black.Name}[{black.Grade}] VS {white.Name}[{white.Grade}]";
    }
}
