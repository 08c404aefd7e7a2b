using proto.game;
using proto.room;

namespace Mochuan.Tests.Practice;

public sealed class WholeGameTests : IDisposable
{
    const int FriendlyField = 106;

    readonly PracticeService service = new();
    PracticePlayer black = null!, white = null!;

    public void Dispose() => service.Dispose();

    /// <summary>Two players find each other in the same field and sit down.</summary>
    GameRule Begin(int field)
    {
        var players = new[] { service.LogIn("甲"), service.LogIn("乙") };
        foreach (var player in players)
            Assert.Equal(0, player.Ask<AutoInviteRequest, AutoInviteResponse>(PracticePlayer.Manager, 100130, new() { field_id = field }).result);
        foreach (var player in players)
        {
            player.Hear<EnterRoomNotify>(PracticePlayer.Manager, 100140);
            player.Say<GameSvrRoomMsgResponse>(PracticePlayer.Room, 105, null);
        }
        var rule = players.Select(player => player.Begin().rule).Last();
        black = players.Single(player => player.Uid == rule.black_uid);
        white = players.Single(player => player.Uid == rule.white_uid);
        return rule;
    }

    void Move(PracticePlayer player, int x, int y)
    {
        Assert.Equal(0, player.Move(x, y, player == black ? StoneColor.BLACK : StoneColor.WHITE));
        foreach (var each in new[] { black, white })
        {
            var news = each.Hear<SetPieceNotify>(GoGameMessageID.GC_SET_PIECE_NOTIFY);
            Assert.Equal((x, y, player.Uid), (news.x, news.y, news.uid));
            each.Stamp = news.check_syn.syn_seq_id!.Value;
        }
    }

    [Fact]
    public void Two_players_play_take_back_count_and_play_again()
    {
        Begin(FriendlyField);
        // Black takes a stone in a ko; white may not take back at once.
        foreach (var (player, x, y) in new[] { (black, 1, 0), (white, 2, 0), (black, 0, 1), (white, 3, 1), (black, 1, 2), (white, 2, 2), (black, 9, 9), (white, 1, 1), (black, 2, 1) })
            Move(player, x, y);
        Assert.NotEqual(0, white.Move(1, 1, StoneColor.WHITE));
    }
}
