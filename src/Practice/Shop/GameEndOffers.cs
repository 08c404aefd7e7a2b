using Mochuan.Practice.Tasks;
using proto.game;
using proto.userinfo;
using static proto.adwatch.SceneType;

namespace Mochuan.Practice.Shop;

/// <summary>What a game's result brings one player: good news, the offer of a membership, or a reward for an advert. Each advert is offered once a day.</summary>
sealed class GameEndOffers(PracticeContext practice, GameRoom room, Seat seat)
{
    const int WinnerCoins = 1000;

    readonly long uid = seat.Uid;
    readonly Match match = room.Match;

    public static void AddTo(PracticeContext practice)
    {
        practice.Adverts.RewardPromised(ST_AD_WATCH_FLY_CUTTER_WINNER_AWARD, (uid, _) => GiveCoins(practice, uid));
        practice.Adverts.RewardPromised(ST_AD_WATCH_FLYCUTTER_CLEAR_LOSE_RECORD, (uid, isRanked) => ClearFlyCutterLoss(practice, uid, isRanked));
        practice.Adverts.RewardPromised(ST_AD_WATCH_CLEAR_LOSE_RECORD, (uid, isRanked) => ClearLoss(practice, uid, isRanked));
    }

    /// <summary>Nothing is offered between two games, or on an account's first day.</summary>
    public void WriteInto(SetGameResultNotify result)
    {
        result.invalid_game_tips = WhyNoCoins(result);
        if (seat.Account.IsHouse || !room.IsSeriesOver || WriteNews(result) || seat.Account.IsInFirstDay(practice.Now))
            return;
        result.guide_popup = MembershipGuide.AfterThisGame(practice, uid);
        if (result.guide_popup is not null || match.Outcome is not { Counts: true, SparesLoser: false, Winner: not StoneColor.SC_NONE and var winner })
            return;
        if (winner == seat.Side)
        {
            if (match.IsFlyCutter && Offer(ST_AD_WATCH_FLY_CUTTER_WINNER_AWARD))
                (result.adwatch_flycutter_winner_award, result.adwatch_flycutter_winner_money) = (1, WinnerCoins);
        }
        else if (match.IsFlyCutter)
        {
            if (CanBeUndone(practice.FlyCutterRecords[uid].Recent) && Offer(ST_AD_WATCH_FLYCUTTER_CLEAR_LOSE_RECORD))
                result.adwatch_flycutter_clear_lose = 1;
        }
        else if (CanBeUndone(seat.Account.Recent) && Offer(ST_AD_WATCH_CLEAR_LOSE_RECORD))
            result.adwatch_clear_lose = 1;
    }

    /// <summary>Null when the player has lost, or has got all that a win brings.</summary>
    string? WhyNoCoins(SetGameResultNotify result)
    {
        if (match.Outcome is not { Counts: true } outcome || outcome.Winner != seat.Side)
            return null;
        if (match.IsFlyCutter)
            return !match.IsRanked ? null
                : match.Moves.Count < UIHelper.LeastFlyCutterMoves ? practice.Translate(uid, "不足{0}手，不计胜局，也没有奖金", UIHelper.LeastFlyCutterMoves)
                : room.HasPrizeLeft ? null
                : practice.Translate(uid, "今天的{0}次奖金已领完", room.Field.max_award_num_per_day);
        // Nor does such a win count for a promotion.
        return Coins(result.old_game_infos) != Coins(result.new_game_infos) ? null
            : match.Moves.Count < Deeds.LeastMoves ? practice.Translate(uid, match.IsRanked ? "不足{0}手不计升级，也没有墨币" : "不足{0}手没有墨币", Deeds.LeastMoves)
            : practice.Translate(uid, match.IsRanked ? "同一对手每天只有一胜计入升级和奖励" : "同一对手每天只奖励一次");

        long? Coins(List<UserGameInfo> players) => players.Find(player => player.uid == uid)?.money;
    }

    /// <summary>False when there is none, and so room for an offer.</summary>
    bool WriteNews(SetGameResultNotify result)
    {
        if (match.Outcome is not { Counts: true } outcome || outcome.Winner == StoneColor.SC_NONE)
            return false;
        var hasWon = outcome.Winner == seat.Side;
        if (!hasWon && outcome.SparesLoser)
            result.invalid_game_tips = practice.Translate(uid, "本局不计败绩");
        else if (hasWon && !match.IsFlyCutter && seat.Account.Won == 1 && practice.PlayedGames.CountWins(uid) == 1)
            result.first_game_popup = 1;
        else if (hasWon && room.IsSeries)
            (result.fc_multi_game_card_count, result.fc_multi_game_winner_money) =
                (Stakes.CardsForASeries, (int?)practice.Rooms.Field(FlyCutterFieldIds.Double)?.capital_money);
        else
            return false;
        return true;
    }

    /// <summary>Not a loss that has cost a grade: counting has then started afresh.</summary>
    bool CanBeUndone(string recent) => !match.IsRanked || recent.EndsWith('0');

    static string WithoutLoss(string recent, bool isRanked) => isRanked && recent.LastIndexOf('0') is >= 0 and var place ? recent.Remove(place, 1) : recent;

    bool Offer(proto.adwatch.SceneType scene)
    {
        if (!practice.Counters.TryUse(uid, $"adverts.offered.{scene:D}", 1))
            return false;
        practice.Adverts.Promise(uid, scene, match.IsRanked);
        return true;
    }

    static string GiveCoins(PracticeContext practice, long uid)
    {
        practice.Wallet.Give(uid, Asset.Coins, WinnerCoins, "广告奖励");
        return practice.Coins(uid, WinnerCoins);
    }

    static string ClearLoss(PracticeContext practice, long uid, bool isRanked)
    {
        var account = practice.Accounts[uid];
        (account.Lost, account.Recent) = (Math.Max(0, account.Lost - 1), WithoutLoss(account.Recent, isRanked));
        practice.Accounts.Save(account);
        practice.PlayedGames.ClearLatestLoss(uid, isFlyCutter: false);
        return practice.Translate(uid, "战绩清除成功");
    }

    static string ClearFlyCutterLoss(PracticeContext practice, long uid, bool isRanked)
    {
        var record = practice.FlyCutterRecords[uid];
        var tally = isRanked ? record.Ranked : record.Friendly;
        tally.Lost = Math.Max(0, tally.Lost - 1);
        practice.FlyCutterRecords.Save(isRanked ? record with { Ranked = tally, Recent = WithoutLoss(record.Recent, isRanked) } : record with { Friendly = tally });
        practice.PlayedGames.ClearLatestLoss(uid, isFlyCutter: true);
        return practice.Translate(uid, "战绩清除成功");
    }
}
