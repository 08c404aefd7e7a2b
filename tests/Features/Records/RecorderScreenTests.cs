using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui.Board;
using proto.chessbook;

namespace Mochuan.Tests.Features.Records;

public sealed class RecorderScreenTests : ClientTests
{
    const int TwoStones = 2;

    [AvaloniaFact]
    public void A_recorded_game_outlives_the_client_and_a_failed_upload_and_is_stored_once()
    {
        var client = SignIn("青山");
        client.Click("JiPuButton");
        client.ClickAgain();
        client.Type("BlackName", "小林");
        client.Type("Remarks", "Final (1)");
        client.Click(client.Find<UniformGrid>("pieceCombox").Children[TwoStones]);
        client.Click("Remarks");
        client.Press(PhysicalKey.Enter);
        Tap(2, 3);
        Tap(16, 15);
        client.Click("stopPiece");
        Tap(10, 16);
        client.In(() => XmlSetting.Inst.m_PutStoneConfirmTry = true);
        client.Click("TryBtn");
        Tap(9, 9);
        // A stone that waits goes with the try: a click there is a move of the record again.
        client.Click("TryBtn");
        Tap(9, 9);
        Assert.False(client.In(() => RecordChessController.Inst.Try.isTry));
        client.Click("undo");
        client.Click("TryBtn");
        Tap(9, 9);
        Assert.Equal(3, Tried());
        Clock.Jump(0.6);
        Tap(9, 9);
        Assert.Equal(4, Tried());
        var entered = client.In(() => RecordChessController.Inst.chessBookRoom.GetBoardPieces());
        Assert.Equal((4, 1), (entered.Count(point => point == '1'), entered.Count(point => point == '2')));

        Reopen();
        Assert.True(client.Shows("让2子 Final (1)"));
        client.Click("save");
        client.Click("saveBtn");
        Assert.True(client.Shows("白方不能为空"));
        client.Type("WhiteName", "老周");
        client.Click("whiteWin");
        Server.Gateway.Faults.Loses = (server, _) => server == ServerType.CHESSBOOK_SVR;
        client.Click("saveBtn");
        client.PassUntil(() => client.Shows("上传失败"));

        Server.Gateway.Faults.Loses = (_, _) => false;
        Reopen();
        Assert.True(client.Shows("还未上传"));
        client.Click("sure");
        client.Until(() => client.Shows("棋谱已上传"));
        client.Press(PhysicalKey.Escape);

        client.In(SceneBottomFunctionHandler.ChessClickHandler);
        client.Tick();
        client.Click(client.Find<Panel>("tabList").Children[^1]);
        client.Until(() => client.FindAll<Button>("record").Any());
        client.Click(Assert.Single(client.FindAll<Button>("record")));
        client.Until(() => client.Screen == SceneType.RecordScene);
        Assert.Equal((entered, "白胜"), (client.In(() => RoomManage.getChessbookRoom.GetBoardPieces()), client.Find<TextBlock>("resultWinner").Text));

        int Tried() => client.In(() => RecordChessController.Inst.Try.MoveCount);

        void Tap(int row, int col) => client.ClickPoint(client.Find<RezovEvBoard>("board"), 19, row, col);

        void Reopen()
        {
            client.Restart();
            client.Until(() => client.Screen == SceneType.MainScene && ChannelMgr.Inst.Status == ChannelStatus.Connected);
            client.Click("JiPuButton");
        }
    }

    [AvaloniaFact]
    public void A_refused_record_is_offered_again_until_the_user_deletes_it()
    {
        var client = SignIn("青山");
        client.In(() => ChessService.Inst.Upload(new AddRecordChessbookRequest { blacknick = "小林", whitenick = "老周", handicap = 99 }));
        client.Until(() => client.Shows("“老周 VS 小林”上传失败"));
        client.Click("cancle");

        client.Click("JiPuButton");
        client.Click("cancle");
        client.Click("sure");
        client.Press(PhysicalKey.Escape);
        client.Click("JiPuButton");
        Assert.Equal((true, false), (client.Shows("开始记谱"), client.Shows("还未上传")));
        Assert.True(client.Find<TextBox>("BlackName").IsFocused);

        // A click beside the form closes it, but not once something is written there.
        BesideForm();
        Assert.False(client.Shows("开始记谱"));
        client.Click("JiPuButton");
        client.Type("BlackName", "小林");
        BesideForm();
        Assert.Equal("小林", client.Find<TextBox>("BlackName").Text);

        // Before the first move the rules can still be changed.
        client.Click("start");
        client.Press(PhysicalKey.Escape);
        client.Click("JiPuButton");
        Assert.Equal((true, "小林"), (client.Shows("开始记谱"), client.Find<TextBox>("BlackName").Text));

        void BesideForm() => client.ClickPoint(client.Find<RezovEvBoard>("board"), 19, 3, 3);
    }
}
