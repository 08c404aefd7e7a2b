using Mochuan.Client.Features.Live;
using Mochuan.Client.Features.Play;
using Mochuan.Gallery;
using proto.game;
using static Mochuan.Gallery.MadeUpRoom;
using static proto.game.GoGameMessageID;

namespace Mochuan.Tests.Features.Live;

public sealed class LiveFramesTests : IDisposable
{
    /// <summary>What follows the moves "ca ab", and the game after it: stones by row, who is to move, both clocks, the result.</summary>
    static readonly Dictionary<string, (Action<MadeUpRoom> Frames, string Game)> Cases = new()
    {
        ["nothing"] = (_ => { }, "Xca Oab | X 59:51 59:42"),
        ["a capture"] = (room => room.Play("aa ba"), "Oba Xca Oab | X 59:33 59:24"),
        ["a pass"] = (room => room.Add(GC_SKIP_SET_PIECE_NOTIFY, new SkipSetPieceNotify { countdown = Clock(Black, 119) }), "Xca Oab | O 01:59 59:42"),
        ["a take-back"] = (room => room.Play("aa ba").Add(GC_UNDO_SET_PIECE_NOTIFY, new UndoSetPieceNotify { step = 1 }), "Xaa Xca Oab | O 59:33 59:24"),
        ["a take-back without steps"] = (room => room.Add(GC_UNDO_SET_PIECE_NOTIFY, new UndoSetPieceNotify()), "Xca Oab | X 59:51 59:42"),
        ["byo-yomi"] = (room => room.Add(GC_GAME_COUNTDOWN_NOTIFY, Clock(White, 0)), "Xca Oab | X 59:51 00:28"),
        ["a stranger's clock"] = (room => room.Add(GC_GAME_COUNTDOWN_NOTIFY, Clock(99, 0)), "Xca Oab | X 59:51 59:42"),
        ["a move off the board"] = (room => room.Play("za"), "Xca Oab | X 59:33 59:42"),
        ["a broken and an unknown frame"] = (room =>
        {
            room.Add(GC_GENERAL_NOTICE_MSG_NOTIFY, Clock(Black, 1)).Play("dd ee");
            room.Frames[^2].data = [0xff];
        }, "Xca Oab Oee | X 59:51 59:24"),
        ["the end of another kind of game"] = (room => room.Add(GC_SET_GAME_END_NOTIFY, new SetGameEndNotify { winner = 1 }), "Xca Oab | X 59:51 59:42"),
        ["a count"] = (room => End(room, 1, 350), "Xca Oab | 黑胜3又1/2子"),
        ["a resignation"] = (room => End(room, 2, -1), "Xca Oab | 白中盘胜"),
        ["a loss on time"] = (room => End(room, 2, -2), "Xca Oab | 黑超时负"),
        ["a draw"] = (room => End(room, 0, 0), "Xca Oab | 和棋"),
        ["a lost link"] = (room => End(room, 1, -3), "Xca Oab | 白掉线负"),
        ["enough captures"] = (room => End(room, 2, -4), "Xca Oab | 白吃子胜"),
        ["a resignation while the winner is away"] =
            (room => End(room.Add(GC_OPPONENT_OFFLINE_NOTIFY, new OpponentOfflineNotify { offline_uid = White }), 2, -1), "Xca Oab | 白中盘胜"),
        ["the next game, with a handicap"] = (room => End(room, 1, -1).Add(GC_START_SET_PIECE_NOTIFY, new StartSetPieceNotify
        {
            game_no = 2,
            rule = new() { boardsize = 9, handicap = 2, jushi_time = 300 },
            stone_moves = { Handicap(6, 2), Handicap(2, 5) },
        }), "Xgc Xcf | O 05:00 05:00"),
    };

    readonly TestWorld world = new();

    public static TheoryData<string> Names => [.. Cases.Keys];

    public void Dispose() => world.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void Frames_give_the_position_the_clocks_and_the_result(string name)
    {
        var room = new MadeUpRoom().Play("ca ab");
        Cases[name].Frames(room);
        BroadcastLiveProcess.ExtractAllOperationList(room.Key, room.Frames);
        Assert.Equal(Cases[name].Game, $"{Stones()} | {State()}");
        Assert.Equal(room.Frames.Count, BroadcastCommand.Inst.BrocastSeq);
    }

    [Theory]
    [InlineData(55, "dd", "白 55%（-5子↓）", MoveGrade.Good, "2R 5S")]
    [InlineData(44.9, "dd", "白 44.9%（-5子↓）", MoveGrade.Fault, "2R 7S")]
    [InlineData(63, "dd", "白 63%（-5子↓）", null, "2R 4S")]
    [InlineData(55, "ab", "白 60%（+1.2子）", MoveGrade.Best, "3R")]
    public void A_move_is_graded_by_what_it_loses(double whiteAfter, string best, string played, int? grade, string marks)
    {
        var room = new MadeUpRoom().Play("ca ab").Rate(1, 40, "-2.5", best).Rate(2, 100 - whiteAfter, "10");
        BroadcastLiveProcess.ExtractAllOperationList(room.Key, room.Frames);
        var verdict = MoveVerdict.Of(1, new(0, 1, StoneColor.SC_WHITE), GameData.Inst.roomModel.blackWinRate, withLead: true);
        Assert.EndsWith("白 60%（+1.2子）", verdict.Proposed);
        Assert.EndsWith(played, verdict.Played);
        Assert.Equal((grade, marks), (verdict.Grade, string.Join(' ', verdict.Marks.Select(mark => mark.referenceValue + mark.labelOnTheStone))));
        Assert.Equal((1, 0), (verdict.Marks[^1].x, verdict.Marks[^1].y));
    }

    [Fact]
    public void A_take_back_drops_the_win_rates_of_the_positions_that_are_gone()
    {
        var room = new MadeUpRoom().Play("ca ab dd").Rate(1, 56.78).Rate(2, 50).Rate(3, 50).Add(GC_UNDO_SET_PIECE_NOTIFY, new UndoSetPieceNotify { step = 2 });
        BroadcastLiveProcess.ExtractAllOperationList(room.Key, room.Frames);
        Assert.Equal([56.8, null, null], Enumerable.Range(1, 3).Select(move => GameData.Inst.roomModel.blackWinRate.GetBlackWinRateByRound(move)?.blackWinPercent));
    }

    /// <summary>The watched game's stones row by row: X or O, then column and row as letters.</summary>
    internal static string Stones() => string.Join(' ', RoomManage.getLiveRoom.GetBoardPieces().Index()
        .Where(point => point.Item != '0')
        .Select(point => $"{(point.Item == '1' ? 'X' : 'O')}{(char)('a' + point.Index % 19)}{(char)('a' + point.Index / 19)}"));

    static string State()
    {
        var (game, data) = (LiveInfo.Game, GameData.Inst);
        var toMove = RoomManage.getLiveRoom.GetChessData().currStone == StoneColor.SC_BLACK ? "X" : "O";
        return game.hasResult
            ? new LiveResultResponse(game.winner, game.wonPoints).Describe(game)
            : $"{toMove} {ClockText.Time(ClockText.SecondsLeft(data.black))} {ClockText.Time(ClockText.SecondsLeft(data.white))}";
    }

    static GameCountdownNotify Clock(long uid, int mainTime) => new() { uid = uid, remaining_jushi_time = mainTime, remaining_dumiao_time = 28 };

    static StoneMove Handicap(int x, int y) => new() { flag = StoneMoveFlag.E_HANDICAP, x = x, y = y, color = (proto.game.StoneColor)1 };

    static MadeUpRoom End(MadeUpRoom room, int winner, int points) =>
        room.Add(GC_SET_GAME_RESULT_NOTIFY, new SetGameResultNotify { winner = winner, points = points });
}
