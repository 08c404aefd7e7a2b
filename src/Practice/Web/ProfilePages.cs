using System.Text.Json.Nodes;

namespace Mochuan.Practice.Web;

/// <summary>Who a player is.</summary>
sealed class ProfilePages(PracticeContext practice)
{
    const int NoSuchUser = 111217;

    public static void AddTo(PracticeContext practice)
    {
        var (web, pages) = (practice.Web, new ProfilePages(practice));
        web.Add("/cgi/QueryUserInfoPanel", pages.Profile);
    }

    JsonObject Profile(WebCall call)
    {
        var account = call.Text("dstuid").Length > 0
            ? practice.Accounts.ByUid(call.Number("dstuid"))
            : practice.Accounts.ByName(call.Text("username"));
        if (account is null)
            return new JsonObject { ["result"] = NoSuchUser };
        var memberType = practice.Memberships.LastMemberType(account.Uid);
        return new JsonObject
        {
            ["result"] = 0,
            ["uid"] = account.Uid,
            ["gameuin"] = account.Uid,
            ["username"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["dan"] = account.Grade,
            ["country"] = Account.HomeCountry,
            ["money"] = practice.Wallet.Balance(account.Uid, Asset.Coins),
            ["diamond"] = practice.Wallet.Balance(account.Uid, Asset.Diamonds),
            ["totalwin"] = account.Won,
            ["totallost"] = account.Lost,
            ["totalequal"] = account.Drawn,
            ["last_perf"] = account.Recent,
            ["danrecentroundinfo"] = account.Recent,
            ["avatarid"] = account.Avatar,
            ["avatar_url"] = practice.Web.Address + account.AvatarPath,
            ["signature"] = account.Signature,
            ["member_type"] = (int)memberType,
            ["qi_feng_info"] = new JsonObject { ["medal_url"] = account.HidesStyle ? "" : AiStyle.StyleServer.MedalOf(practice, account.Uid) },
            ["member_end_date"] = practice.Memberships.End(account.Uid, memberType),
            ["chess_vip"] = practice.Memberships.End(account.Uid, MemberTier.Study) > 0 ? 1 : 0,
            ["chess_vip_deadline"] = practice.Memberships.End(account.Uid, MemberTier.Study),
            ["server_time"] = practice.Now.ToUnixTimeSeconds(),
        };
    }
}
