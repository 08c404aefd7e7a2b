using System.Text.Json.Nodes;
using proto.friends;
using proto.shop;
using SkiaSharp;
using static proto.friends.FRIEND_MSG_ID;
using static proto.shop.QSHOP_MSG_ID;
using static user_info_panel_svr.CLINET_MSG_ID;

namespace Mochuan.Tests.Practice;

public sealed class PeopleTests : IDisposable
{
    readonly PracticeService service = new();

    public void Dispose() => service.Dispose();

    [Fact]
    public void A_follow_belongs_to_the_connection_and_lists_page_by_row()
    {
        var player = service.LogIn("甲");
        long[] others = [service.LogInByName("乙").Uid, service.LogInByName("丙").Uid];
        var results = others.Append(player.Uid).Append(4_000_000_000).Select(uid =>
            player.Ask<AddFollowRequest, AddFollowResponse>(MTID_ADD_FOLLOW, new() { uid = others[0], follow_user = new() { follow_uid = uid } }).result);
        Assert.Equal([true, true, false, false], results.Select(result => result == 0).ToList());

        var page = player.Ask<FetchFollowListRequest, FetchFollowListResponse>(MTID_FETCH_FOLLOW_LIST, new() { curr_page = 1, pages_count = 30 });
        Assert.Equal(others[1], Assert.Single(page.follow_user).base_info.uid);
        Assert.Empty(service.Context.Relations.FollowedBy(others[0]));
    }

    [Fact]
    public void Coins_show_to_whoever_is_signed_in_and_diamonds_to_their_owner()
    {
        var (own, other) = (service.LogInByName("甲"), service.LogInByName("乙"));
        service.Context.Wallet.Give(own.Uid, Asset.Diamonds, 5, "test");
        Assert.Equal([(10_000, 5), (10_000, 0), (0, 0), (0, 0)], [Balances(own), Balances(other), Balances((other.Uid, own.Token)), Balances((own.Uid, []))]);

        (long Coins, long Diamonds) Balances((long Uid, byte[] Token) reader)
        {
            var token = Uri.EscapeDataString(Convert.ToBase64String(reader.Token));
            var address = $"{service.Server.Address.Web}/cgi/QueryUserInfoPanel?srcuid={reader.Uid}&dstuid={own.Uid}&token={token}";
            var profile = JsonNode.Parse(service.Wait(service.Http.GetStringAsync(address, TestContext.Current.CancellationToken)))!;
            return ((long)profile["money"]!, (long)profile["diamond"]!);
        }
    }

    [Fact]
    public void A_profile_tells_the_latest_results_without_those_that_a_card_has_cleared()
    {
        var game = service.Context.PlayedGames.Latest(1)[0];
        foreach (var account in new[] { service.Context.Accounts[game.Black], service.Context.Accounts[game.White] })
        {
            Assert.InRange(account.Won + account.Lost, 1, 20);
            Assert.Equal((account.Won, account.Lost), Results(account.Uid));
            account.Lost = 0;
            Assert.Equal((account.Won, 0), Results(account.Uid));
        }

        (int Won, int Lost) Results(long uid)
        {
            var results = LatestResults(uid);
            return (results.Count('1'), results.Count('0'));
        }
    }

    [Fact]
    public void A_cleared_loss_leaves_the_latest_results_and_the_others_stay_in_their_order()
    {
        var (player, other) = (service.LogIn("甲"), service.LogInByName("乙").Uid);
        foreach (var winner in new[] { 2, 1, 1, 2 })
            Add(player.Uid, other, winner, AdditionalRuleType.EN_ADDI_BASIC);
        var account = service.Context.Accounts[player.Uid];
        (account.Won, account.Lost) = (2, 2);
        // He has lost no game of this kind.
        service.Context.PlayedGames.ClearLatestLoss(player.Uid, isFlyCutter: true);
        Assert.Equal("0110", LatestResults(player.Uid));
        account.Lost--;
        service.Context.PlayedGames.ClearLatestLoss(player.Uid, isFlyCutter: false);
        Assert.Equal("011", LatestResults(player.Uid));
    }

    void Add(long black, long white, int winner, AdditionalRuleType rule) => service.Context.PlayedGames.Add(new()
    {
        Id = service.Context.PlayedGames.NewId(),
        Black = black,
        White = white,
        BoardSize = BoardSize.BS_9,
        AdditionalRule = (int)rule,
        Winner = winner,
        Sgf = "(;SZ[9])",
    });

    string LatestResults(long uid)
    {
        var page = service.Wait(service.Http.GetStringAsync($"{service.Server.Address.Web}/cgi/QueryUserInfoPanel?dstuid={uid}", TestContext.Current.CancellationToken));
        return (string)JsonNode.Parse(page)!["last_perf"]!;
    }

    [Fact]
    public void The_sheet_beside_a_game_counts_games_of_its_own_kind()
    {
        var (player, other) = (service.LogIn("甲"), service.LogInByName("乙").Uid);
        service.Context.Accounts[player.Uid].Won = 1;
        service.Context.FlyCutterRecords.Save(new(player.Uid) { Ranked = (0, 1, 0) });
        Add(player.Uid, other, winner: 1, AdditionalRuleType.EN_ADDI_BASIC);
        Add(player.Uid, other, winner: 2, AdditionalRuleType.EN_ADDI_FLY_CUTTER);
        Assert.Equal((1, 0, 1, 0, 1), Sheet(AdditionalRuleType.EN_ADDI_BASIC));
        Assert.Equal((0, 1, 0, 1, 0), Sheet(AdditionalRuleType.EN_ADDI_FLY_CUTTER));

        (int?, int?, int?, int?, int?) Sheet(AdditionalRuleType rule)
        {
            var reply = player.Ask<user_info_panel_svr.GetHistoryGameRecordRequest, user_info_panel_svr.GetHistoryGameRecordResponse>(
                MTID_GET_HISTORY_GAME_RECORD, new() { black_id = player.Uid, white_id = other, additionalrule = (int)rule });
            Assert.Single(reply.match_info);
            var own = reply.black_info;
            return (own.total_win, own.total_lost, own.recent_win, own.recent_lost, own.mutual_win);
        }
    }

    [Fact]
    public void Only_a_members_own_picture_of_bounded_size_becomes_an_avatar()
    {
        var (member, other) = (service.LogInByName("甲"), service.LogInByName("乙"));
        service.Context.Memberships.SetEnd(member.Uid, MemberTier.Gold, service.Context.Now.AddDays(1).ToUnixTimeSeconds());

        Assert.Equal(130026, Upload(member.Uid, other.Token, Png(64)));
        Assert.Equal(130030, Upload(other.Uid, other.Token, Png(64)));
        Assert.Equal(130027, Upload(member.Uid, member.Token, Png(5000)));
        Assert.Equal(130029, Upload(member.Uid, member.Token, "<script>"u8.ToArray()));
        Assert.Equal(0, service.Context.Accounts[member.Uid].AvatarVersion);
    }

    [Fact]
    public void An_uploaded_picture_stays_when_the_avatar_that_it_replaced_runs_out()
    {
        const int avatar = 4;
        var player = service.LogIn("甲");
        service.Context.Memberships.Extend(player.Uid, MemberTier.Gold, TimeSpan.FromDays(1));
        service.Context.Wallet.Give(player.Uid, Asset.Diamonds, 45, "test");
        Assert.Equal(0, player.Ask<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(
            MTID_M_BUY_QIV_GOODS, new() { item_id = avatar, item_count = 1, diamond_count = 45 }).result);
        Assert.Equal(0, player.Ask<QivUseItemRequest, QivUseItemResponse>(MTID_QIV_USE_ITEM, new() { item_id = avatar }).result);
        Assert.Equal(0, Upload(player.Uid, service.LogInByName("甲").Token, Png(64)));

        service.PassDays(366);
        service.Pass(61);
        Assert.Equal(ProfileTerms.OwnPicture, service.Context.Accounts[player.Uid].Avatar);
    }

    static byte[] Png(int width)
    {
        using var picture = new SKBitmap(width, 8);
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    int Upload(long uid, byte[] token, byte[] picture)
    {
        using var form = new MultipartFormDataContent
        {
            { new StringContent($"{uid}"), "uid" },
            { new StringContent(Convert.ToBase64String(token)), "token" },
            { new ByteArrayContent(picture), "avatar_image", "avatar_image.dat" },
        };
        using var reply = service.Wait(service.Http.PostAsync(service.Context.Web.Address + "/cgi/UploadUserAvatar", form));
        return (int)JsonNode.Parse(service.Wait(reply.Content.ReadAsStringAsync()))!["result"]!;
    }
}
