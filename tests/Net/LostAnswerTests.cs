using System.Text;
using Avalonia.Headless.XUnit;
using LegacyQivwq;
using lottery_svr;
using lucky_box_svr;
using Microsoft.Data.Sqlite;
using Mochuan.Client.App;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;
using Mochuan.Practice.Guess;
using Mochuan.Practice.Money;
using Mochuan.Practice.Storage;
using Mochuan.Practice.Tasks;
using Mochuan.Runtime;
using Mochuan.Tests.Practice;
using orlen;
using pos_judge_svr;
using proto;
using proto.exercises;
using proto.friends;
using proto.privatechat;
using proto.shop;
using proto.task;
using ProtoBuf;
using static LegacyQivwq.MsgTypeID;
using static Mochuan.Client.Net.ServerType;
using static proto.exercises.QivwqExercisesMessageID;
using static proto.shop.QSHOP_MSG_ID;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Tests.Net;

/// <summary>What pays, grants or uses up something is carried out once and answered truly, though its first answer never arrives.</summary>
public sealed class LostAnswerTests : ClientTests
{
    /// <summary>The coins that the shop gives for free.</summary>
    const int Gift = 500;

    const int GradeCard = (int)proto.shop.ITEM_ID_DEFINE.ITEM_QILI_CHANGE;
    const string Problem = "(;SZ[13]SE[B]AB[ba][bb]AW[aa](;B[ac];W[ee];B[ab]C[正解])(;B[dd];W[ab]))";

    TestClient client = null!;
    long uid;

    Component Owner => client.World.Root;

    [AvaloniaFact]
    public void A_request_whose_answer_is_lost_is_carried_out_once_and_answered_with_what_it_did()
    {
        // A uid that is no usual balance, too, can be found among all that is stored.
        var other = Service.LogInByName("远山").Uid;
        client = SignIn("青山");
        uid = client.Uid;
        SampleGames.NeedEngine(Server.Context.Engines);
        foreach (var asset in new[] { Asset.Coins, Asset.Diamonds, Asset.AiPoints, Asset.Item(GradeCard), Medal.CatsEye.Asset, LuckyBoxServer.Box })
            Server.Context.Wallet.Give(uid, asset, 5_000, "注册奖励");
        Server.Context.Deeds.Add(uid, Deed.Game);
        var game = SampleGames.Store(Server.Context, uid);
        // What the home page asks for by itself is done.
        client.Until(() => Belongings() is var stored && stored.Contains("home.visits") && stored.Contains("deeds.Visit"));
        List<string> wrong = [];

        // Shop and items
        Gateway<M_ClaimQivGoodsRequest, M_ClaimQivGoodsResponse>(SVR_TYPE_SHOP, MTID_M_CLAIM_QIV_GOODS, new() { goods_id = Free(), goods_count = 1 });
        Gateway<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(SVR_TYPE_SHOP, MTID_M_BUY_QIV_GOODS, new() { item_id = GradeCard, item_count = 2, diamond_count = 300 });
        Gateway<ChangeFlyCutterGradeRequest, ChangeFlyCutterGradeResponse>(SVR_TYPE_SHOP, MTID_CHANGE_FLY_CUTTER_GRADE, new() { new_grade = 12, op_type = 0 });

        // Tasks, the money tree, the wheel, the season
        Server.Context.Counters.Add(uid, "tree.online", 300);
        Gateway<GetAppOnlineTreeAwardRequest, GetAppOnlineTreeAwardResponse>(SVR_TYPE_TASK, MTID_GET_APP_ONLINE_TREE_AWARD, new());
        Gateway<GetTaskAwardRequest, GetTaskAwardResponse>(SVR_TYPE_TASK, MTID_GET_TASK_AWARD, new() { award_id = Task() });
        Gateway<GetAllSeasonAwardRequest, GetAllSeasonAwardResponse>(SVR_TYPE_TASK, MTID_GET_ALL_SEASON_AWARD, new());
        Gateway<DoLotteryRequest, DoLotteryResponse>(SVR_TYPE_LOTTERY_SVR, lottery_svr.ClientMsgID.MTID_DO_LOTTERY, new() { medal_id = Medal.CatsEye.Id });

        // The AI
        Gateway<OrlenReplayRequest, OrlenReplayResponse>(POS_JUDGE_SVR, POS_MSG_ID.MTID_ORLEN_REPLAY, new() { sgf = SampleGames.Blunder, rec_type = 1 });
        Gateway<NewOrlenReplayRequest, NewOrlenReplayResponse>(POS_JUDGE_SVR, POS_MSG_ID.MTID_NEW_ORLEN_REPLAY, new() { qipu_id = game });
        Gateway<NewOrlenRecommandRequest, NewOrlenRecommandResponse>(POS_JUDGE_SVR, POS_MSG_ID.MTID_NEW_ORLEN_RECOMMAND, new() { qipu_id = game, hand = 3 });
        Gateway<OrlenReportRequest, OrlenReportResponse>(POS_JUDGE_SVR, POS_MSG_ID.MTID_ORLEN_REPORT, new() { chessid = game });
        Gateway<MoneyExchangeOrlenScoreRequest, MoneyExchangeOrlenScoreResponse>(
            SVR_TYPE_ORLEN, orlen.ClientMsgID.MONEY_EXCHANGE_ORLEN_SCORE_REQUEST, new() { exchange_score = 5 });
        Older<FetchScoreReq, FetchScoreResp>(MTID_CS_FETCHSCORE, MTID_SC_FETCHSCORE, new() { uid = uid, type = (int)OrlenTaskType.Home });

        // Problems
        Gateway<ChallengeRequest, ChallengeResponse>(EXERCISE_SVR, QIVWQ_CHALLENGE, new() { level = 1 });
        Gateway<F_ViewAnswerRequest, F_ViewAnswerResponse>(EXERCISE_SVR, QIVWQ_VIEW_ANSWER, new() { eid = 1101 });
        Gateway<F_MoneyViewAnswerRequest, F_MoneyViewAnswerResponse>(EXERCISE_SVR, QIVWQ_MONEY_VIEW_ANSWER, new());
        Gateway<F_ShareExercisesRequest, F_ShareExercisesResponse>(EXERCISE_SVR, QIVWQ_SHARE_EXERCISES, new() { eid = 1102, share_type = 0 });
        Gateway<SeeAnswerRequest, SeeAnswerResp>(SVR_TYPE_LD_SVR, LdqsMessageID.MID_CS_SEE_ANSWER, new() { ques_id = 10001 }, LdqsMessageID.MID_SC_SEE_ANSWER);
        Gateway<LdMakeAQuestionReq, LdMakeAQuestionRsp>(SVR_TYPE_LD_SVR, LdqsMessageID.MID_CS_MAKE_A_QUESTION,
            new() { sgf_data = Encoding.UTF8.GetBytes(Problem), reward_quorum = 2, reward_amount = 1000 }, LdqsMessageID.MID_SC_MAKE_A_QUESTION);

        // People
        Gateway<AddFollowRequest, AddFollowResponse>(SVR_TYPE_FRIEND_SVR, FRIEND_MSG_ID.MTID_ADD_FOLLOW, new() { uid = uid, follow_user = new() { follow_uid = other } });
        Gateway<SendChatRequest, SendChatResponse>(SVR_TYPE_PRIVATECHAT, PRICHAT_MSG_ID.MTID_SEND_PRIVATECHAT, new() { target_uid = other, content = "你好" });
        Lose(Server.Context.TransitLink, "red packet", () => RedPacketCommand.Send(Owner, 0, 1000, 2, "恭喜"));
        var packet = Server.Context.Database.Number($"UPDATE red_packets SET sender = {other} RETURNING id");
        Older<LTR_SecondSnatchRedPacket, RTL_SecondSnatchRedPacketRsp>(
            MTID_CS_SNATCH_RED_PACKET_SECOND_REQUEST, MTID_SC_SNATCH_RED_PACKET_SECOND_RESPOND, new() { red_id = packet });

        // Whose reply goes to a service, not to a caller
        Lose(Server.Gateway, "lucky box", () =>
        {
            var answer = new Awaited<LuckyBoxSvrMgrClientMsg?>();
            var use = new UseLuckyBoxRequest { lucky_box_round_key = new() { round_id = Server.World.Now.ToUnixTimeSeconds() / LuckyBoxServer.SecondsARound }, use_box_num = 3 };
            ChannelMgr.Inst.SendQGWChannelMsgCallback<LuckyBoxSvrMgrClientMsg, LuckyBoxSvrMgrClientMsg>(
                (int)LuckyBoxSvrMgrClientMsgID.MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG,
                new() { msg_id = (int)LuckyBoxSvrClientMsgID.USE_LUCKY_BOX, data = NetMessage.EncodeProto(use) },
                SVR_TYPE_LUCKY_BOX_SVR_MGR, (_, reply) => answer.Complete(reply));
            return answer;
        });

        Assert.Empty(wrong);

        void Gateway<T, TReply>(int server, Enum id, T request, Enum? replyId = null) where T : class, IExtensible where TReply : class, IExtensible =>
            Lose(Server.Gateway, $"{id}", () => ChannelMgr.Inst.Ask<T, TReply>(
                Owner, Convert.ToInt32(id), request, server, replyId: replyId is null ? null : Convert.ToInt32(replyId)));

        void Older<T, TReply>(MsgTypeID id, MsgTypeID replyId, T request) where T : class, IExtensible where TReply : class, IExtensible =>
            Lose(Server.Context.TransitLink, $"{id}", () => LegacyTCPService.Inst.Ask<T, TReply>(Owner, id, replyId, request));

        void Lose<T>(Link link, string name, Func<Awaited<T?>> ask) where T : class, IExtensible
        {
            var (before, after, earlier) = (Belongings(), "", Latest().Number);
            link.Faults.Loses = (_, _) =>
            {
                // The answer leaves first after it is stored.
                if (after.Length > 0 || Latest().Number == earlier)
                    return false;
                after = Belongings();
                return true;
            };
            var answer = client.In(ask);
            client.Until(() =>
            {
                if (after.Length > 0)
                    Clock.Jump(0.2);
                return answer.IsCompleted;
            });
            link.Faults.Loses = (_, _) => false;
            var problem = answer.GetResult() is not { } reply ? "no answer"
                : !NetMessage.EncodeProto(reply).SequenceEqual(Latest().Answer) ? "another answer"
                : after == before ? "nothing done"
                : Belongings() != after ? "done twice"
                : null;
            if (problem is not null)
                wrong.Add($"{name}: {problem}");
        }
    }

    [AvaloniaFact]
    public void An_answer_that_the_end_of_the_service_has_swallowed_comes_from_the_next_one()
    {
        client = SignIn("青山");
        uid = client.Uid;
        foreach (var link in new Link[] { Server.Gateway, Server.Context.TransitLink })
            link.Faults.Loses = (_, _) => Latest().Number != 0;
        var answers = client.In(() => (ShopCommand.M_ClaimQivGoodsRequest(Owner, Free(), 1), RedPacketCommand.Send(Owner, 0, 1000, 2, "恭喜")));
        client.Until(() => Coins() == 10_000 + Gift - 1000);
        Service.Restart();
        client.Until(() =>
        {
            Clock.Jump(0.1);
            return answers is ({ IsCompleted: true }, { IsCompleted: true });
        });
        Assert.Equal((0, 0), (answers.Item1.GetResult()?.result, answers.Item2.GetResult()?.errcode));
        Assert.Equal(10_000 + Gift - 1000, Coins());

        long Coins() => Server.Context.Wallet.Balance(uid, Asset.Coins);
    }

    (long Number, byte[] Answer) Latest() => Server.Context.Database
        .Query($"SELECT * FROM answers WHERE uid = {uid} ORDER BY number DESC LIMIT 1", row => (row.Long("number"), row.Bytes("answer"))).FirstOrDefault();

    long Task() => Server.Context.Database.Number($"SELECT bill FROM task_awards WHERE uid = {uid} AND NOT is_claimed");

    int Free() => Server.Context.Shop.Catalogue.All.First(goods => goods.Pay == proto.shop.EnumPayType.PAY_TYPE_FREE).Id;

    /// <summary>All stored rows in which the user stands, but for the answers and for the time spent online.</summary>
    string Belongings()
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(Server.World.Folders.Private, Database.FileName)};Mode=ReadOnly;Pooling=False");
        connection.Open();
        var tables = Rows("SELECT name FROM sqlite_master WHERE type = 'table' AND name != 'answers'").Select(row => row[0]).ToList();
        var rows = tables.SelectMany(table => Rows($"SELECT * FROM {table}").Where(row => row.Contains(uid)).Select(row => $"{table}: {string.Join(' ', row)}"));
        return string.Join('\n', rows.Where(row => !row.Contains("online")));

        List<object[]> Rows(string sql)
        {
            using var command = new SqliteCommand(sql, connection);
            using var reader = command.ExecuteReader();
            List<object[]> read = [];
            while (reader.Read())
            {
                read.Add(new object[reader.FieldCount]);
                reader.GetValues(read[^1]);
            }
            return read;
        }
    }
}
