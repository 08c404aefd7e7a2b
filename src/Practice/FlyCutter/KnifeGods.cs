using proto.game;
using proto.system_notice;

namespace Mochuan.Practice.FlyCutter;

/// <summary>The leaderboard of the ranked fly-cutter field: each win there brings points.</summary>
static class KnifeGods
{
    const int PointsForAWin = 3, Listed = 200;

    public static void AddTo(PracticeContext practice) => practice.Games.Finished += game =>
    {
        if (!game.IsFlyCutter || game.PlayingType != (int)PlayingType.E_PlayingType_Dan || game.WinnerUid == 0 || practice.Accounts[game.WinnerUid].IsHouse
            || Stakes.IsTooShort(game) || practice.Games.Rooms.FirstOrDefault(room => room.Id == game.Id) is not { } played)
            return;
        foreach (var seat in played.Seats)
            practice.Gateway.Server(Servers.SVR_TYPE_SYSTEM_NOTICE).Push(seat.Uid, SYSTEM_NOTICE_MSG_ID.FLY_CUTTER_SCORE_NOTIFY,
                new FlyCutterRoomScoreNotify { room_key = played.Key.TransferRoomKey(), winner_uid = game.WinnerUid, score = PointsForAWin });
    };

    public static List<(Account Account, long Score)> Ranking(PracticeContext practice) =>
    [
        .. practice.FlyCutterRecords.MostRankedWins(Listed).Select(record => (Account: practice.Accounts[record.Uid], Score: (long)record.Ranked.Won * PointsForAWin))
            .Where(entry => entry.Account is { IsHouse: false, HidesRank: false }),
    ];
}
