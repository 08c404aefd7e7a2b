using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Live;
using Mochuan.Client.Features.Share;
using proto.game;
using SkiaSharp;
using static proto.game.GoGameMessageID;

namespace Mochuan.Tests.Features.Live;

public sealed class QuickReportTests : ClientTests
{
    [AvaloniaFact]
    public void The_report_of_a_finished_game_lists_its_tagged_moves_and_is_saved_as_one_tall_picture()
    {
        var watcher = SignIn("看客");
        var room = Server.Context.Broadcasts.Of(Server.Context.PlayedGames.Find(1)!);
        watcher.In(() => BroadcastCommand.Inst.JumpToLive(room.Key));
        watcher.Until(() => watcher.FindAll<Button>("goReport").Any());
        var watched = Server.Context.Broadcasts.Find(room.Key)!;
        // The game's third move is the AI's second choice.
        foreach (var (x, y) in new[] { (15, 15), (3, 16) })
            watched.Record(GC_ADD_REF_BRANCH_NOTIFY, new AddRefBranchNotify
            {
                branch_type = 1,
                set_piece_branch = new() { start_round = 3, desc = "orlen[黑51.2%|-1.5目]", set_piece = { new() { x = x, y = y, color = proto.game.StoneColor.BLACK } } },
            });
        watched.Record(GC_ADD_COMMENT_NOTIFY, new AddCommentNotify { round = 3, comment = "稳健 orlen[黑50%]" });
        foreach (var round in (int[])[3, 20, 30, 40, 50])
            watched.Record(GC_ADD_TAG_NOTIFY, new AddTagNotify { round = round, tag_name = round == 50 ? "" : "妙手", tag_type = 1 });

        watcher.Click("goReport");
        watcher.Until(() => watcher.Shows("棋战速报"));
        Assert.Equal(["第3手", "第20手", "第30手", "第40手"], watcher.FindAll<TextBlock>("hand").Select(text => text.Text));
        Assert.Equal("白胜2又1/4子", watcher.Find<TextBlock>("resultDesc").Text);
        Assert.Equal((2, "稳健"), watcher.In(() => ReportedMove.All(9).Select(move => (move.PointType, move.Commentary)).First()));
        Assert.Equal("黑胜率51.2%", watcher.In(() => JieShuoModel.AddChessBranch(RoomManage.getLiveRoom, 2).chatInfoList.First().msg_content));

        var saved = new MemoryStream();
        watcher.In(() => DesktopShare.Inst.ChooseFile = _ => Task.FromResult<Stream?>(saved));
        watcher.Click("screenShotButton");
        watcher.Click("PLButton");
        watcher.Until(() => watcher.Shows("图片已保存"));
        using var picture = SKBitmap.Decode(saved.ToArray());
        Assert.True(picture.Height > 2.3 * picture.Width);
    }

    [Theory]
    [InlineData(0, 0, 50, 50)]
    [InlineData(30, 20, 30, 20)]
    [InlineData(150, 50, 75, 25)]
    public void Supporters_are_counted_up_to_a_hundred_and_in_percent_beyond(int white, int black, int whiteShown, int blackShown) =>
        Assert.Equal((whiteShown, blackShown), ReportFigures.Support(white, black));
}
