using Mochuan.Client.App;
using Mochuan.Client.Features.Live;
using proto.broadcast;
using proto.broadcast_svr;
using proto.broadcast_svr_mgr;
using proto.game;
using ProtoBuf;
using static proto.game.GoGameMessageID;
using RoomKey = proto.game.RoomKey;
using StoneColor = proto.game.StoneColor;

namespace Mochuan.Gallery;

/// <summary>A live room without a server: its frames are written here and handed to the client as a server would.</summary>
sealed class MadeUpRoom
{
    public const int Black = 11, White = 12;

    int moves;

    /// <param name="change">Changes the game before it starts.</param>
    public MadeUpRoom(int id = 1, string title = "墨川杯半决赛", Action<StartSetPieceNotify>? change = null)
    {
        Key = new() { server_type = 31000, server_id = 1, room_id = id, create_time = 1_700_000_000 };
        var start = new StartSetPieceNotify
        {
            game_no = 1,
            play_state = 200,
            rule = new() { boardsize = 19, komi = 375, chess_rule = 1, jushi_time = 3600, dumiao_time = 60, dumiao_num = 5 },
            game_users = { Player(Black, 1, "朴志安", "Park Jian", 107), Player(White, 2, "沈砚秋", "Shen Yanqiu", 108) },
        };
        change?.Invoke(start);
        Listed = new()
        {
            broadcast_svr_info = new() { server_type = ServerType.BROADCAST_SVR, server_id = 1 },
            room_info = new() { room_key = Key, rule = start.rule, room_type = 2, ob_count = 26412, room_show_config = new() { title = title } },
        };
        Add(GC_START_SET_PIECE_NOTIFY, start);
    }

    public RoomKey Key { get; }

    public SortedRoomBriefInfo Listed { get; }

    public List<Operation> Frames { get; } = [];

    public RoomDetailInfo Detail
    {
        get
        {
            var detail = new RoomDetailInfo { room_key = Key, op_list = new() { room_key = Key }, has_commentary = true, allow_gift = 1 };
            detail.op_list.opt_list.AddRange(Frames);
            return detail;
        }
    }

    public static void Deliver<T>(BroadCastSvrMessageID id, T message) where T : class, IExtensible =>
        BroadcastService.BroadcastSvrProcess(0, (int)id, NetMessage.EncodeProto(message), serverId: 1);

    public MadeUpRoom Add<T>(GoGameMessageID type, T message) where T : class, IExtensible
    {
        Frames.Add(new() { room_key = Key, op_type = (int)type, data = NetMessage.EncodeProto(message), seq = Frames.Count + 1 });
        return this;
    }

    /// <param name="points">Column and row as two letters each, with blanks between; the colours take turns.</param>
    public MadeUpRoom Play(string points)
    {
        foreach (var point in points.Split(' '))
        {
            var isBlack = moves++ % 2 == 0;
            Add(GC_SET_PIECE_NOTIFY, new SetPieceNotify
            {
                x = point[0] - 'a',
                y = point[1] - 'a',
                color = (StoneColor)(isBlack ? 1 : 2),
                countdown = new() { uid = isBlack ? Black : White, remaining_jushi_time = 3600 - 9 * moves, remaining_dumiao_num = 5, remaining_dumiao_time = 60 },
            });
        }
        return this;
    }

    /// <summary>The AI's view of the position after so many moves.</summary>
    public MadeUpRoom Rate(int move, double blackPercent, string score = "", string best = "aa") => Add(GC_UPDATE_ORLEN_WIN_RATE, new UpdateOrlenWinRateNotify
    {
        round = move,
        black_win_rate = (int)Math.Round(blackPercent * 100),
        score = score,
        first_pos_color = move % 2 + 1,
        orlen_recommends = { new() { x = best[0] - 'a', y = best[1] - 'a', color = (StoneColor)(move % 2 + 1) } },
        you_xiu_percent_threshold = 3,
        liang_hao_percent_threshold = 8,
        bu_jia_percent_threshold = 15,
    });

    /// <summary>Chooses the room from a list, and answers at once.</summary>
    public void Enter(params MadeUpRoom[] list)
    {
        Choose(list);
        Admit();
    }

    public void Choose(params MadeUpRoom[] list)
    {
        UserInfoData.Inst.Self.uid = Math.Max(1, UserInfoData.Inst.Self.uid);
        BroadcastCommand.Inst.EnterBroadcastRequest(Listed, [.. list.Select(room => room.Listed)]);
    }

    public void Admit() => Deliver(BroadCastSvrMessageID.ENTER_ROOM, new EnterRoomResponse { result = 0, room_key = Key, room_detail = Detail, share_step = 30 });

    /// <summary>Sends the frame of this number as it happens; the last one for 0.</summary>
    public void Push(int seq = 0) => Deliver(BroadCastSvrMessageID.OPERATION_NOTIFY, new OperationNotify { opt = Frames[(seq > 0 ? seq : Frames.Count) - 1] });

    static GameUserInfo Player(int uid, int color, string name, string globalName, int grade) => new()
    {
        uid = uid,
        stone_color = color,
        nickname = name,
        globalname = globalName,
        grade = grade,
        occupation = 1,
        avatar_url = $"ui://CommonRes/avatar_{3 - color}",
        fly_cutter_left_num = color + 1,
    };
}
