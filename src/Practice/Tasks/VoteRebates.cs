using Mochuan.Practice.Guess;
using proto.task;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Practice.Tasks;

/// <summary>The season pass gives back a share of what a field of votes has lost. For a user without it that waits until the season ends.</summary>
sealed class VoteRebates(PracticeContext practice)
{
    const string Waiting = "votes.rebate", Offers = "votes.rebate offers", Reason = "通行证返还";

    public static void AddTo(PracticeContext practice) =>
        practice.Gateway.Server(Servers.SVR_TYPE_TASK).On(MTID_CHECK_VOTE_REBATE, from => new VoteRebates(practice).Check(from.Uid));

    public void Lose(long uid, Common.RoomKey room, long coins)
    {
        if (coins < VoteTerms.LeastLossForRebate * VoteTerms.CoinsATicket)
            return;
        practice.Counters.Add(uid, Waiting, (int)(coins * VoteTerms.PercentOfRebate / 100));
        if (Check(uid) is { is_trigger_rebate: true } rebate)
            practice.Gateway.Server(Servers.SVR_TYPE_TASK).Push(uid, MTID_ROOM_VOTE_REBATE_NOTIFY, new RoomVoteRebateNotify
            {
                room_key = room,
                is_trigger_rebate = true,
                season_vip_level = rebate.season_vip_level,
                vip_rebate_money = rebate.vip_rebate_money,
            });
    }

    /// <summary>Pays what waits to a holder of the pass. Anybody else is told of it, once a day.</summary>
    CheckVoteRebateResponse Check(long uid)
    {
        var (coins, hasPass) = (practice.Counters.Since(practice.World.Today.FirstOfMonth(), uid, Waiting), SeasonServer.HasPass(practice, uid));
        if (coins == 0 || !(hasPass || practice.Counters.TryUse(uid, Offers, limit: 1)))
            return new() { result = 0, is_trigger_rebate = false };
        if (hasPass)
        {
            practice.Counters.Add(uid, Waiting, (int)-coins);
            practice.Wallet.Give(uid, Asset.Coins, coins, Reason);
        }
        return new() { result = 0, is_trigger_rebate = true, season_vip_level = hasPass ? 1 : 0, vip_rebate_money = coins };
    }
}
