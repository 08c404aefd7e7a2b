/*
 * Grows a tree from the seconds a user spends online and pays coins and a gem for up to three
 * crops a day. Counters per day hold the online seconds, the seconds spent on picked crops, the
 * harvests and the tier of a used prop; Grow works out stage and reward from them on demand, so no
 * stage is stored. Seconds not yet written are measured from storedUntil, which Joined starts,
 * StoreTime moves forward and Left ends. Serve attaches the handlers and timers. Harvest pays for
 * today and BringIn for an earlier day, both through Pick.
 */
using proto.task;
using static proto.task.AppOnlineTreeStatus;
using static proto.task.AppOnlineTreeType;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Practice.Tasks;

/// <summary>Ripens while its user is online, three times a day. Members have a better tree, and so for a day does who buys one.</summary>
sealed class MoneyTree(PracticeContext practice)
{
    public const int GoldMultiple = 2, PlatinumMultiple = 3;

    /// <summary>
    /// Ids of the goods that better the tree for a day; Serve uses them as keys for the shop's
    /// uses.
    /// </summary>
    const int PeachTree = 82, FairyTree = 83;
    /// <summary>
    /// Names of the daily counters. Stored totals are found by these strings, so a renamed one
    /// starts again from nothing.
    /// </summary>
    const string Online = "tree.online", OnlineAtHarvest = "tree.spent", Harvests = "tree.harvests", Prop = "tree.prop";
    /// <summary>
    /// HasThisTree borrows the not-finished code to refuse a prop that would bring no better tree.
    /// </summary>
    const int AdvertMultiple = 2, HasThisTree = (int)TaskErrCode.EC_TASK_NOT_FINISH;
    const double SecondsBetweenLooks = 5, SecondsBetweenWrites = 60;

    /// <summary>
    /// Indexed by the number of harvests that day, so the order here is the order of growth. The
    /// seconds hold for a tree of normal speed.
    /// </summary>
    static readonly Crop[] Crops = [new(300, 800, Medal.CatsEye), new(600, 1200, Medal.Emerald), new(1200, 2000, Medal.Sapphire)];

    /// <summary>For each user who is online, up to when the time is stored.</summary>
    readonly Dictionary<long, long> storedUntil = [];

    /// <summary>A new service tells them once more.</summary>
    readonly HashSet<long> toldOfRipeTree = [];

    /// <summary>
    /// Begins at the default date, so the first look after a start also brings in old crops of
    /// those online.
    /// </summary>
    DateOnly lastLook;

    sealed record Crop(int Seconds, long Coins, Medal Medal);

    sealed record Growth(AppOnlineTreeStatus Stage, TaskOnlineTreeCurStatus Status);

    long Now => (long)practice.Time;

    DateOnly Today => practice.World.Today;

    /// <param name="ripened">Called once for each crop that gets ripe.</param>
    public void Serve(MessageServer server, Action<long> ripened)
    {
        server.On(MTID_FETCH_APP_ONLINE_TREE_STATUS, from => Describe(from.Uid));
        server.On(MTID_GET_APP_ONLINE_TREE_AWARD, from => Harvest(from.Uid, 1));
        // The advert's multiple comes on top of the tree's own: a first crop on a Platinum tree
        // gives 800 * 3 * 2 = 4800 coins, still with one gem. When nothing is ripe, award_desc
        // stays unset and the result is null.
        practice.Adverts.Reward(proto.adwatch.SceneType.ST_AD_WATCH_ONLINE_TREE, uid => Harvest(uid, AdvertMultiple).award_desc is { Length: > 0 } words ? words : null);
        practice.Shop.Uses[PeachTree] = uid => TurnInto(uid, MemberTier.Gold);
        practice.Shop.Uses[FairyTree] = uid => TurnInto(uid, MemberTier.Platinum);
        // Gives a text to refuse, or null for no objection. It compares the membership; a prop
        // used earlier today is checked in TurnInto.
        practice.Shop.Conditions.Add((uid, goods) =>
            goods.Id is PeachTree or FairyTree && practice.Memberships.MemberType(uid) >= (goods.Id == PeachTree ? MemberTier.Gold : MemberTier.Platinum)
                ? "您的会员已包含这种果树"
                : null);
        practice.Gateway.Joined += session =>
        {
            // TryAdd keeps the earlier mark when the user is already online in another session, so
            // seconds not yet stored are not dropped.
            storedUntil.TryAdd(session.Uid, Now);
            BringIn(session.Uid);
        };
        practice.Gateway.Left += session =>
        {
            StoreTime(session.Uid);
            // Counting ends when no other session of this user is left. The gateway may still name
            // the leaving session or none at all, and both mean that.
            if (practice.Gateway.Find(session.Uid) is var other && (other is null || other == session))
                storedUntil.Remove(session.Uid);
        };
        // The keys are copied because StoreTime writes to the dictionary being walked.
        practice.Every(SecondsBetweenWrites, () => storedUntil.Keys.ToList().ForEach(StoreTime));
        practice.Every(SecondsBetweenLooks, () => LookAtTrees(server, ripened));
    }

    public bool IsRipe(long uid) => Grow(uid).Stage == AOTS_ARE_RIPE;

    void LookAtTrees(MessageServer server, Action<long> ripened)
    {
        // Kept to be put back if the database work is undone; otherwise the next look would take
        // the new day as handled and skip BringIn.
        var before = lastLook;
        practice.Database.IfUndone(() => lastLook = before);
        lastLook = Today;
        foreach (var uid in storedUntil.Keys.ToList())
        {
            if (before != Today)
                BringIn(uid);
            // A ripe crop is announced once: the user enters toldOfRipeTree at the first look that
            // finds it ripe, and leaves at a look that does not.
            var (stage, status) = Grow(uid);
            if (stage != AOTS_ARE_RIPE)
                toldOfRipeTree.Remove(uid);
            else if (toldOfRipeTree.Add(uid))
            {
                practice.Database.IfUndone(() => toldOfRipeTree.Remove(uid));
                StoreTime(uid);
                server.Push(uid, MTID_APP_ONLINE_TREE_STATUS_NOTIFY, new AppOnlineTreeStatusNotify { result = 0, tree_status = (int)stage, status = status });
                ripened(uid);
            }
        }
    }

    void StoreTime(long uid)
    {
        // Must come before the mark moves to now, since the seconds are measured from the mark.
        practice.Counters.Add(uid, Online, SecondsSinceStored(uid));
        if (storedUntil.TryGetValue(uid, out var before))
            practice.Database.IfUndone(() => storedUntil[uid] = before);
        storedUntil[uid] = Now;
    }

    /// <summary>Time before midnight does not count for today's tree.</summary>
    int SecondsSinceStored(long uid) =>
        storedUntil.TryGetValue(uid, out var until) ? (int)Math.Clamp(Now - until, 0, practice.Now.TimeOfDay.TotalSeconds) : 0;

    /// <summary>
    /// Stored and unstored seconds, less those spent on harvests: 280 stored and 25 unstored make
    /// 305. An earlier day has no unstored part.
    /// </summary>
    int SecondsGrown(long uid, DateOnly day) =>
        practice.Counters.On(day, uid, Online) + (day == Today ? SecondsSinceStored(uid) : 0) - practice.Counters.On(day, uid, OnlineAtHarvest);

    /// <summary>Whose tree the user has that day.</summary>
    MemberTier TierOf(long uid, DateOnly day) => (MemberTier)Math.Max((int)practice.Memberships.MemberType(uid), practice.Counters.On(day, uid, Prop));

    /// <summary>What was ripe on the last day is not lost with it.</summary>
    void BringIn(long uid)
    {
        // A second call pays nothing more for that day's crop, because Pick spends its growth and
        // the tree is no longer ripe.
        if (practice.Counters.LastBefore(Today, uid, Online) is not { } day || Grow(uid, day).Stage != AOTS_ARE_RIPE)
            return;
        var (coins, medal) = Pick(uid, day, 1);
        practice.Notices.Send(uid, proto.system_notice.SystemNoticeType.GOLD_ARRIVAL, "发财树", "您的果树成熟后没有收获，已代为收下：{0}墨币和{1}。", coins, practice.Translate(uid, medal.Name));
    }

    /// <summary>0, or why the prop cannot be used now.</summary>
    int TurnInto(long uid, MemberTier tier)
    {
        if (Grow(uid).Stage == AOTS_PLANTING_END)
            return (int)TaskErrCode.EC_TASK_FINISH;
        if (tier <= TierOf(uid, Today))
            return HasThisTree;
        // Counters add up, so adding the difference makes the sum equal the new tier. Growth is
        // kept: 200 seconds of a 300-second crop are ripe at once on a Platinum tree, which needs
        // 150.
        practice.Counters.Add(uid, Prop, (int)tier - practice.Counters.Today(uid, Prop));
        return 0;
    }

    Growth Grow(long uid) => Grow(uid, Today);

    Growth Grow(long uid, DateOnly day)
    {
        // A first crop takes 150 seconds and gives 2400 coins on a Platinum tree, against 300 and
        // 800 on the plain one.
        var (kind, multiple, speed) = TierOf(uid, day) switch
        {
            MemberTier.Platinum => (AOTT_APP_SHENXIAN, PlatinumMultiple, 2),
            MemberTier.Gold => (AOTT_APP_PANTAO, GoldMultiple, 1),
            _ => (AOTT_APP_FACAI, 1, 1),
        };
        var harvests = practice.Counters.On(day, uid, Harvests);
        // No crop is left to index. Times and money stay unset, so callers must look at the stage
        // before using them.
        if (harvests >= Crops.Length)
            return new(AOTS_PLANTING_END, new() { tree_type = (int)kind, cur_sub_id = harvests });
        var seconds = Crops[harvests].Seconds / speed;
        var left = Math.Max(0, seconds - SecondsGrown(uid, day));
        // Of 300 seconds, 300 to 151 left is a young plant, 150 to 1 is planting, and 0 is ripe.
        return new(left == 0 ? AOTS_ARE_RIPE : left > seconds / 2 ? AOTS_YOUNG_PLANT : AOTS_ARE_PLANTING, new()
        {
            tree_type = (int)kind,
            cur_sub_id = harvests + 1,
            mature_fruit_trees_time = seconds,
            mature_fruit_trees_remaining_time = left,
            award_money = Crops[harvests].Coins * multiple,
        });
    }

    FetchAppOnlineTreeStatusResponse Describe(long uid)
    {
        var (stage, status) = Grow(uid);
        var language = practice.Accounts[uid].Language;
        // Rounds up, so 61 seconds give (61 + 59) / 60 = 2 and a growing tree does not show 0
        // minutes.
        var minutes = (status.mature_fruit_trees_remaining_time + 59) / 60;
        var (brief, words) = stage switch
        {
            AOTS_ARE_RIPE => ("已成熟", "果树已成熟，点击果树收获"),
            AOTS_PLANTING_END => ("明天再来", "今天的果实已经收完，明天再来"),
            _ => ("还需{0}分钟", "再在线{0}分钟，果树就会成熟"),
        };
        // Counts the growing crop as still to come: for the first, 3 - 1 + 1 = 3.
        var crop = language.Translate("本次可得{0}墨币，今日还可收获{1}次", status.award_money, Crops.Length - status.cur_sub_id + 1);
        return new()
        {
            result = 0,
            tree_status = (int)stage,
            status = status,
            waiting_words = language.Translate("果树还没有成熟，请稍候"),
            tip_content = language.Translate(words, minutes) + (stage == AOTS_PLANTING_END ? "" : "\n" + crop),
            brief_desc = language.Translate(brief, minutes),
            first_sub_task_desc = practice.Coins(uid, status.award_money ?? 0),
            ad_watch = new() { is_adwatch = 1, adwatch_desc = language.Translate("看视频，双倍收获") },
        };
    }

    GetAppOnlineTreeAwardResponse Harvest(long uid, int multiple)
    {
        var stage = Grow(uid).Stage;
        if (stage != AOTS_ARE_RIPE)
            return new() { result = (int)(stage == AOTS_PLANTING_END ? TaskErrCode.EC_TASK_FINISH : TaskErrCode.EC_TASK_NOT_FINISH) };
        var (coins, medal) = Pick(uid, Today, multiple);
        // Read again after Pick, so the reply shows the next crop or the end of the day.
        var next = Grow(uid);
        return new()
        {
            result = 0,
            tree_status = (int)next.Stage,
            status = next.Status,
            award_money = coins,
            award_desc = $"{practice.Coins(uid, coins)} + {practice.Translate(uid, medal.Name)}",
        };
    }

    /// <summary>Pays the ripe crop, and lets the next one grow.</summary>
    (long Coins, Medal Medal) Pick(long uid, DateOnly day, int multiple)
    {
        // Needs a ripe tree, as both callers check: after the last harvest the values are null and
        // Value throws. Read before the counters change, since they decide which crop it is.
        var status = Grow(uid, day).Status;
        var (coins, medal) = (status.award_money!.Value * multiple, Crops[status.cur_sub_id!.Value - 1].Medal);
        // Spends the whole growth, so a surplus is not carried over: a 300-second crop picked at
        // 305 leaves the next one at 0.
        practice.Counters.Add(day, uid, OnlineAtHarvest, SecondsGrown(uid, day));
        practice.Counters.Add(day, uid, Harvests);
        practice.Wallet.TryApply("发财树", new(uid, Asset.Coins, coins), new(uid, medal.Asset, 1));
        return (coins, medal);
    }
}
