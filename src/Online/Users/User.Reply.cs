/*
 * Copies the service's JSON answer about a user into the properties of an existing User, so
 * whoever holds that object sees the new values. ParaseUserInfo is the entry: it reads the plain
 * fields first, then calls ReadResults and ReadFlyCutter for the nested or derived ones. The order
 * matters, because the promotion counts are worked out from the grade, the certification and the
 * recent results read before them. The fly-cutter counts, by contrast, are taken from the answer
 * as they are.
 */
using System.Text.Json;
using proto.userinfo;

namespace Mochuan.Online;

/// <summary>How the service's answer about a user is read.</summary>
public sealed partial class User
{
    /// <summary>
    /// Lets CoinsShown tell a balance of 0 that the service reported from one that is not known
    /// yet. It is set by the first answer and stays set.
    /// </summary>
    bool isDescribed;

    internal void ParaseUserInfo(JsonElement reply)
    {
        isDescribed = true;
        uid = reply.GetJsonUint("uid");
        gameuin = reply.GetJsonUint("gameuin");
        userName = reply.GetJsonString("username");
        englishname = reply.GetJsonString("englishname");
        signature = reply.GetJsonString("signature");
        surename = reply.GetJsonString("surename");
        suregrade = reply.GetJsonInt("suregrade");
        sureuid = reply.GetJsonString("sureuid");

        dan = reply.GetJsonInt("dan");
        country = reply.GetJsonInt("country");
        gender = reply.GetJsonByte("gender");
        occupation = reply.GetJsonInt("occupation");
        occupation_additional = reply.GetJsonInt("occupation_additional");
        ai = reply.GetJsonInt("ai");
        ye6 = reply.GetJsonInt("ye6");
        mark = reply.GetJsonInt("mark");

        qivMoney = reply.GetJsonLong("money");
        diamond = reply.GetJsonLong("diamond");
        money_level = reply.GetJsonInt("money_level");

        avatarid = reply.GetJsonInt("avatarid");
        avatar_md5 = reply.GetJsonInt("avatar_md5");
        avatar_url = reply.GetJsonString("avatar_url");
        platalbumUrl = reply.GetJsonString("platalbum");
        medalUrl = reply.GetJsonDictionary("qi_feng_info").GetJsonString("medal_url");

        member_type = reply.GetJsonInt("member_type");
        member_end_date = reply.GetJsonLong("member_end_date");
        // The study membership arrives under the chess_vip keys and is kept apart from
        // member_type, so a user can hold both at once.
        brass_member_type = reply.GetJsonInt("chess_vip");
        brass_member_end_date = reply.GetJsonLong("chess_vip_deadline");
        // IsOver compares end dates with this value on the signed-in user's record, even when the
        // membership belongs to somebody else.
        server_time = reply.GetJsonLong("server_time");

        friendtype = reply.GetJsonInt("friendtype");
        fansnum = reply.GetJsonInt("fansnum");
        follow_count = reply.GetJsonInt("follow_count");
        // The comparison is exact: only "True" with a capital counts, and any other text, "1" or
        // "true" included, gives false.
        display_champion_rank = reply.GetJsonString("display_champion_rank") == bool.TrueString;
        rankDataList =
        [
            .. reply.GetJsonList("rank_list_v2").Select(place => new UserRankInfoData(place.GetJsonString("name"), place.GetJsonInt("rank"))),
        ];

        state = reply.GetJsonInt("state");
        // Only the first entry is used. With an empty list the four room fields keep their
        // previous values.
        if (reply.GetJsonList("state_info") is [var where, ..])
        {
            var room = where.GetJsonDictionary("room_key");
            svr_type = room.GetJsonInt("svr_type");
            svr_id = room.GetJsonInt("svr_id");
            room_id = room.GetJsonInt("room_id");
            create_time = room.GetJsonInt("create_time");
        }

        // Must follow the reading of dan and occupation, by which ReadCondition chooses the
        // promotion rule.
        ReadResults(reply);
        ReadFlyCutter(reply);
    }

    void ReadResults(JsonElement reply)
    {
        totalwin = reply.GetJsonInt("totalwin");
        totallost = reply.GetJsonInt("totallost");
        totalequal = reply.GetJsonInt("totalequal");
        match_win = reply.GetJsonInt("match_win");
        match_lost = reply.GetJsonInt("match_lost");

        last_perf = ResultsText(reply, "last_perf");
        var ranked = ResultsText(reply, "danrecentroundinfo");
        // The ranked results win whenever there are any. Otherwise last_perf steps in, but only if
        // it consists wholly of known result signs; a single other letter leaves recent empty.
        recent = Normalised(ranked.Length == 0 && last_perf.All(letter => "+-01=".Contains(letter)) ? last_perf : ranked);
        recent_occ = Normalised(ResultsText(reply, "match_recent_round_info"));
        // Counting comes after normalising, so a win sent as "+" is counted like one sent as "1",
        // and draws written "=" fall out of both counts.
        recentwin_occ = recent_occ.Count(game => game == '1');
        recentlose_occ = recent_occ.Count(game => game == '0');
        // Has to come after recent is assigned, since the counts are computed from it.
        nCondition = ReadCondition();
    }

    /// <summary>
    /// Builds new objects for the record and the rule instead of changing the present ones, so a
    /// reference taken from an earlier answer keeps its old values.
    /// </summary>
    void ReadFlyCutter(JsonElement reply)
    {
        flyCutOccupation = reply.GetJsonInt("fly_cutter_occupation");

        var info = reply.GetJsonDictionary("fly_cutter");
        userFlyCutterInfo = new UserFlyCutterInfo
        {
            uid = info.GetJsonLong("uid"),
            grade = info.GetJsonInt("grade"),
            grade_desc = info.GetJsonString("grade_desc"),
            grade_url = info.GetJsonString("grade_url"),
            last_perf = info.GetJsonString("last_perf"),
            total_win = info.GetJsonInt("total_win"),
            total_lost = info.GetJsonInt("total_lost"),
            total_draw = info.GetJsonInt("total_draw"),
            promotion_win = info.GetJsonInt("promotion_win"),
            promotion_lost = info.GetJsonInt("promotion_lost"),
            promotion_draw = info.GetJsonInt("promotion_draw"),
            friendly_win = info.GetJsonInt("friendly_win"),
            friendly_lost = info.GetJsonInt("friendly_lost"),
            friendly_draw = info.GetJsonInt("friendly_draw"),
            challenge_win_count = info.GetJsonInt("challenge_win_count"),
            challenge_lose_count = info.GetJsonInt("challenge_lose_count"),
        };

        var rule = reply.GetJsonDictionary("fly_cutter_grade_up_down");
        fly_cutter_grade_up_down = new GradeUpDown
        {
            total = rule.GetJsonInt("total"),
            up1 = rule.GetJsonInt("up1"),
            up2 = rule.GetJsonInt("up2"),
            down1 = rule.GetJsonInt("down1"),
            down2 = rule.GetJsonInt("down2"),
        };

        // Listed in the order of nCondition: two grades up, one up, one down, two down. Readers go
        // by position, so the order must not change.
        var progress = reply.GetJsonDictionary("fly_cutter_up_down_condition");
        nConditionF =
        [
            progress.GetJsonInt("upgrade2"),
            progress.GetJsonInt("upgrade1"),
            progress.GetJsonInt("downgrade1"),
            progress.GetJsonInt("downgrade2"),
        ];
    }

    /// <summary>
    /// Works out from recent and the grade's rule how many games are missing for each change of
    /// grade, in the order that nCondition promises.
    /// </summary>
    int[] ReadCondition()
    {
        // From this grade number upwards no rule is looked up, and all four counts are 0.
        if (dan >= UIHelper.TenDan)
            return new int[4];
        var rule = UIHelper.GetGradeConditon(dan, occupation);
        // At nine dan only a certified player can rise. With occupation 0 both upward counts are 0
        // there, while the downward ones are still computed.
        var isOpenToAll = dan != UIHelper.NineDan || occupation > 0;
        // In the rule, up1 and down1 belong to the steps of two grades, up2 and down2 to those of
        // one. Wins are counted as "1" and losses as "0", which is why recent must be normalised.
        return
        [
            isOpenToAll ? UIHelper.GetUpDownTwoGrade(recent, rule.basic, rule.up1, '1') : 0,
            isOpenToAll ? UIHelper.GetUpDownNum(recent, rule.basic, rule.up2, '1') : 0,
            UIHelper.GetUpDownNum(recent, rule.basic, rule.down2, '0'),
            UIHelper.GetUpDownTwoGrade(recent, rule.basic, rule.down1, '0'),
        ];
    }

    /// <summary>The service writes results as a text or as a list of single results.</summary>
    static string ResultsText(JsonElement reply, string key) =>
        reply.GetJsonList(key) is { Length: > 0 } games ? string.Concat(games) : reply.GetJsonString(key);

    /// <summary>
    /// Brings both notations to one and drops draws: "+=-1" becomes "101". Other characters pass
    /// through unchanged.
    /// </summary>
    static string Normalised(string results) => results.Replace('+', '1').Replace('-', '0').Replace("=", "");
}
