using proto.game_ldvs;
using static proto.game_ldvs.LDVSGameMessageID;

namespace Mochuan.Practice.Problems;

/// <summary>Prizes and the rematch.</summary>
sealed partial class Battle
{
    /// <summary>The clients count 30 seconds, after a toast of two.</summary>
    const double SecondsForRematch = 32;

    const int CoinsPerPlayerBeaten = 100;

    double rematchTimeLeft;

    public bool IsClosed => !People.Any();

    public void Agree(Contestant player, bool agrees)
    {
        player.WantsRematch = agrees;
        TellAll(LDVS_AGREE_RESTART_NOTIFY, new AgreeRestartNotify { room_id = Key.room_id, uid = player.Uid, is_agree = agrees, room_key = Key });
        if (People.All(one => one.WantsRematch))
            TryRematch();
    }

    void End(Contestant last)
    {
        (IsOver, rematchTimeLeft) = (true, SecondsForRematch);
        // The last answer is then given again, or its time runs out.
        practice.Database.IfUndone(() => IsOver = false);
        foreach (var player in People)
        {
            SkillServer.Settle(practice, player.Uid);
            var rank = players.IndexOf(player) + 1;
            var coins = player.Solved > 0 ? (players.Count - rank) * CoinsPerPlayerBeaten : 0;
            if (coins > 0)
                practice.Wallet.Give(player.Uid, Asset.Coins, coins, "死活对战");
            var notice = new GameOverNotify
            {
                room_id = Key.room_id,
                rank = rank,
                money_add = coins,
                finish_player_desc = practice.Translate(player.Uid, last.HasLeft ? "其余选手" : "所有选手"),
                room_key = Key,
            };
            notice.player_status.AddRange(Ranking());
            server.Push(player.Uid, LDVS_GAME_OVER_NOTIFY, notice);
            if (rank == 1 && player.Solved > 0)
            {
                practice.Counters.Add(player.Uid, QuestionBankServer.Wins);
                SkillServer.Award(practice, player.Uid);
            }
        }
    }

    void AwaitRematch(double seconds)
    {
        // The rematch must not call anybody away from a game that he has begun meanwhile.
        if (People.FirstOrDefault(player => practice.Games.IsPlaying(player.Uid)) is { } gone)
            practice.Database.Transact(() => Leave(gone));
        rematchTimeLeft -= seconds;
        if (rematchTimeLeft <= 0)
            practice.Database.Transact(() =>
            {
                if (!TryRematch())
                    Dismiss(People);
            });
    }

    /// <summary>House players always join in.</summary>
    bool TryRematch()
    {
        var willing = players.FindAll(player => player.WantsRematch || player.Account.IsHouse);
        if (willing.Count < 2 || !willing.Exists(player => player.WantsRematch))
            return false;
        Dismiss(People.Except(willing));
        Deal(willing.ConvertAll(player => player.Account));
        foreach (var player in People)
        {
            var start = new GameStartNotify { room_id = Key.room_id, question_info = player.Question(), question_count = ProblemCount, room_key = Key };
            start.card.AddRange(Cards(player));
            server.Push(player.Uid, LDVS_GAME_START_NOTIFY, start);
        }
        TellRanking();
        return true;
    }

    void Dismiss(IEnumerable<Contestant> people)
    {
        foreach (var player in people.ToList())
        {
            (player.HasLeft, player.WantsRematch) = (true, false);
            server.Push(player.Uid, LDVS_ROOM_CLOSE_NOTIFY, new RoomCloseNotify { room_id = Key.room_id, room_key = Key });
        }
    }
}
