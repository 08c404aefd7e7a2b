using Mochuan.Client.Features.Live;
using Mochuan.Client.Features.Play;
using Mochuan.Practice.Accounts;
using Mochuan.Practice.Game;
using proto.game;
using ProtoBuf;
using static proto.game.GoGameMessageID;
using ChessRule = Mochuan.Rules.Model.ChessRule;

namespace Mochuan.Tests.Practice;

/// <summary>A player and a watcher rebuild the game from what the room announces.</summary>
public sealed class InStepTests : IDisposable
{
    const int Games = 4000, Turns = 12;

    readonly PracticeService service = new();
    readonly Random chance = new(41);
    readonly World player, watcher;
    int frames;

    public InStepTests() => (player, watcher) = (service.StartClientWorld(), service.StartClientWorld());

    public void Dispose() => service.Dispose();

    [AvaloniaFact]
    public void Passes_and_take_backs_leave_everybody_with_the_same_board_and_turn()
    {
        Account[] accounts = [service.Register("甲", "甲"), service.Register("乙", "乙")];
        for (var game = 0; game < Games; game++)
        {
            var rule = new GameRule
            {
                boardsize = 9,
                chess_rule = (int)ChessRule.CHINA,
                jushi_time = 600,
                allow_retract = true,
                handicap = chance.Next(3) == 0 ? 2 : 0,
                black_uid = accounts[0].Uid,
                white_uid = accounts[1].Uid,
            };
            var key = new RoomKey { server_type = GameServer.Type, server_id = GameServer.Id, room_id = game + 1, create_time = game + 1 };
            var room = new GameRoom(service.Context, key, new Match(rule), new FieldCfg(), new Seat(accounts[0]), new Seat(accounts[1]));
            room.Announced += Follow;
            Play(room);
        }
    }

    void Play(GameRoom room)
    {
        foreach (var seat in room.Seats)
            Say(seat, GC_READY_REQUEST, new GameSvrRoomMsgResponse());
        var story = "";
        for (var turn = 0; turn < Turns; turn++)
        {
            var mover = room.SeatOf(room.Match.ToMove);
            var stamp = new CheckSyn { syn_seq_id = room.Match.Stamp };
            switch (chance.Next(10))
            {
                case < 2 when !room.Match.EndsWithPass:
                    Say(mover, GC_SKIP_SET_PIECE_REQUEST, new SkipSetPieceRequest { check_syn = stamp });
                    break;
                case < 5:
                    var asker = room.Seats[chance.Next(2)];
                    Say(asker, GC_UNDO_SET_PIECE_REQ_REQUEST, new UndoSetPieceRequest());
                    Say(room.Seats.Single(seat => seat != asker), GC_UNDO_SET_PIECE_ANSWER_REQUEST, new UndoSetPieceAnswerRequest { accept = true });
                    break;
                default:
                    // In a corner, where stones are soon taken.
                    Say(mover, GC_SET_PIECE_REQUEST, new SetPieceRequest { x = chance.Next(3), y = chance.Next(3), check_syn = stamp });
                    break;
            }
            story += $" {room.Match.Sgf("", "")}";
            var expected = (room.Match.Position(), room.Match.ToMove);
            Assert.True(expected == StateOf(player, () => RoomManage.PlayRoomInst), $"The player is out of step:{story}");
            Assert.True(expected == StateOf(watcher, () => RoomManage.getLiveRoom), $"The watcher is out of step:{story}");
        }

        void Say<T>(Seat seat, GoGameMessageID id, T message) where T : class, IExtensible
        {
            using var scope = service.Server.World.Enter();
            room.Receive(seat, id, NetMessage.EncodeProto(message));
        }
    }

    void Follow(GoGameMessageID id, byte[] message)
    {
        using (player.Enter())
            if (id == GC_START_SET_PIECE_NOTIFY)
                GameService.NotifyStartGame(NetMessage.DecodeProto<StartSetPieceNotify>(message)!);
            else
                GameSvrService.Inst.GameSvrProcess(0, (int)id, message);
        using (watcher.Enter())
            BroadcastLiveProcess.OperateFrame(++frames, (int)id, message, dispatch: false);
    }

    static (string, StoneColor) StateOf(World world, Func<Room> room)
    {
        using var scope = world.Enter();
        return (room().GetBoardPieces(), room().GetChessData().currStone);
    }
}
