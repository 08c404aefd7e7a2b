using Mochuan.Client.App;
using Mochuan.Client.Features.Guess;
using Mochuan.Runtime;
using proto.game;
using ProtoBuf;
using vote_svr;
using static proto.game.GoGameMessageID;
using static vote_svr.VoteSvrClientMsgID;

namespace Mochuan.Gallery;

/// <summary>A vote room through a round, and the windows that belong to it.</summary>
static class VoteSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["vote"] = () =>
        {
            Show(Room());
            World.Current.Preferences.SetInt(VoteTaps.FeeAccepted, 1);
            for (var tap = 0; tap < 4; tap++)
                GuessNextHandController.Inst.Taps.Tap(10);
        },
        ["vote-hint"] = () =>
        {
            Show(Room());
            GuessNextHandController.Tell(StrUtil.GetStr("猜中实战的下一手赢元宝，连续答对可升级宝箱"));
        },
        ["vote-empty"] = () => LiveSamples.Show(Room(choices: 2)),
        ["vote-answer"] = () =>
        {
            Show(Room().Play("ie").Add(GS_VOTE_CHESS_NOTIFY, new VoteChessNotify { black_name = "朴志安", white_name = "沈砚秋", right_choice = 2 }));
            Deliver(MIT_USER_TREASURE_BOX_CHANGE_NOTIFY, new UserTreasureBoxChangeNotify
            {
                is_win = true,
                treasure_box_type = 2,
                win_ticket_str = "222.38",
                field_ticket_str = "582.38",
                box_buff_percent = 20,
            });
        },
        ["vote-fee"] = () => AppUIManager.Inst.OpenFGUIByWindow(new VoteCommissionView(100, 10_000, 100, () => { })),
        ["vote-box"] = () => GuessNextResultView.Show(new()
        {
            treasure_box_type = 1,
            has_box_buff = true,
            box_buff_percent = 10,
            box_opened_money = 64_061,
            box_award_item_list = { new() { item_id = 3, item_name = StrUtil.GetStr("澄弈积分"), item_count = 10 } },
            field_win_num = 4,
            field_round_num = 5,
        }),
    };

    /// <param name="round">Also the number of the room's game.</param>
    static MadeUpRoom Room(int id = 1, int round = 3, int choices = 3)
    {
        var room = new MadeUpRoom(id, "猜下一手", start =>
        {
            (start.rule.playing_type, start.room_id, start.game_no) = (23, id, round);
            start.vote_cfg = new()
            {
                money_per_ticket = 100,
                vote_limit = new() { single_max_ticket = 100, single_round_max_ticket = 200 },
                current_field = 1,
                current_round_number = round,
                field_round_count = 5,
                game_desc = "墨川杯八强赛",
                question = "黑棋下一手下在哪里？",
                allow_free_chat = 1,
            };
            start.vote_cfg.vote_options.AddRange(Enumerable.Range(1, choices).Select(choice => new VoteOption { choice = choice }));
        });
        VotePoint[] points = [new() { x = 7, y = 16 }, new() { x = 4, y = 8 }, new() { x = 11, y = 2 }];
        var notice = new VoteNotify();
        notice.vote_point.AddRange(points.Take(choices));
        return room.Play("pd dd qp dq fq cn jp po qo pn qc pj fc cf db cc ic nc qf kc").Add(GS_VOTE_POINT_NOTIFY, notice);
    }

    static void Show(MadeUpRoom room)
    {
        LiveSamples.Show(room);
        var self = UserInfoData.Inst.Self;
        self.qivMoney = 28_400;
        GuessNextHandController.Inst.Model.WaitEnd = World.Current.Time + 18;
        Deliver(MIT_FETCH_VOTE_INFO, new FetchVoteInfoResponse
        {
            result = 0,
            choice_vote_info =
            {
                Tally(1, 31, (21, "松下童子", 400), (22, "江上数峰", 200), (23, "竹外桃花", 110), (24, "空山新雨", 40)),
                Tally(2, 54, (25, "石上清泉", 1000), (26, "半山灯火", 300), (self.uid, "听松", 120)),
                Tally(3, 15, (27, "听雨僧庐下的老棋客", 300), (28, "小楼一夜", 100)),
            },
            user_vote_summary = new() { choice = 2, left_num = 1, ticket_sum = 120 },
            user_treasure_box = new() { treasure_box_type = 1, field_ticket_str = "360" },
        });
    }

    static ChoiceVoteInfo Tally(int choice, int percent, params (long Uid, string Name, long Tickets)[] votes)
    {
        var tally = new ChoiceVoteInfo
        {
            choice_vote_summary = new() { choice = choice, vote_total_ticket = votes.Sum(vote => vote.Tickets), vote_total_ticket_percent = percent },
        };
        tally.vote_list.AddRange(votes.Select(vote => new UserVoteItem { uid = vote.Uid, nickname = vote.Name, ticket = vote.Tickets }));
        return tally;
    }

    static void Deliver<T>(VoteSvrClientMsgID id, T message) where T : class, IExtensible => GuessNextHandService.Process(
        0, (int)VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG,
        NetMessage.EncodeProto(new VoteSvrMgrClientMsg { msg_id = (int)id, data = NetMessage.EncodeProto(message) }));
}
