/*
 * Checks two kinds of request whose outcome the player learns through an alert: downloading a game
 * record and sending a report. The constructor points the client's settings at a local WebServer
 * and gives the UI a stage, from which TakeAlert reads and closes the alert after a request. Each
 * test sets server.Answer before it asks.
 */
using System.Text;
using Avalonia.LogicalTree;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.Web;

/// <summary>The requests that tell the player how they went.</summary>
public sealed class RecordAndReportTests : IDisposable
{
    readonly WebServer server = new();
    readonly Stage stage = new();

    public RecordAndReportTests()
    {
        server.SetAsService(World.Current.Folders.Private);
        AppUIManager.Inst.Stage = stage;
    }

    public void Dispose() => server.Dispose();

    /// <summary>What the alert says, which is then closed; null without one.</summary>
    string? TakeAlert()
    {
        // SingleOrDefault throws if two alerts are open at once, and the text has to be read
        // before Hide.
        var text = stage.GetLogicalDescendants().OfType<TextBlock>().SingleOrDefault(block => block.Name == "content")?.Text;
        NewAlert.Hide();
        World.Current.Step(40);
        return text;
    }

    [AvaloniaFact]
    public async Task A_record_belongs_to_the_game_that_was_asked_for()
    {
        void Answer(string reply) => server.Answer = _ => Encoding.UTF8.GetBytes(reply);
        var stored = FileManager.Inside(FileManager.GetChessPath(), "1.sgf");
        Answer("""{"result":0,"chess":"(;SZ[19])","essence":1}""");

        // The request for game 2 is left running while game 1 is asked for. It then yields null
        // without an alert, although its reply was good.
        var first = CGIMaker.WWWDownPlayerChessBook(2);
        Assert.Equal(new() { Id = 1, Path = stored, Review = 1 }, await CGIMaker.WWWDownPlayerChessBook(1));
        Assert.Null(await first);
        Assert.Null(TakeAlert());

        foreach (var failure in new[] { """{"result":0,"chess":"<html>"}""", """{"result":-3}""", "", """{"result":5,"chess":"(;)"}""" })
        {
            Answer(failure);
            Assert.Null(await CGIMaker.WWWDownPlayerChessBook(1));
            Assert.Equal("棋谱读取失败", TakeAlert());
        }
        // None of the four failures has touched the record stored before them.
        Assert.Equal("(;SZ[19])", File.ReadAllText(stored));
    }

    [AvaloniaFact]
    public async Task The_player_learns_whether_a_report_has_arrived()
    {
        var owner = World.Current.Root;
        await Farsight.StartPushLogByFiles(owner, 1, 2, "棋盘不动");
        Assert.EndsWith("HTTP 404", TakeAlert());
        server.Answer = _ => [];
        Assert.Equal(0, (await Farsight.StartPushLogByFiles(owner, 1, 2, "棋盘不动")).Code);
        // Requests[0] is the one answered with 404. (?s) lets the dot cross the line breaks of the
        // body.
        Assert.Matches("(?s)棋盘不动.*log_file.dat", server.Requests[1]);
        Assert.Equal(0, (await Farsight.StartPushLogByTime(owner, 77, 1, 2)).Code);
        Assert.Matches(@"pull_time""\s+77\s", server.Requests[2]);
    }
}
