using Mochuan.Client.Features.Chat;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Tests.Ui.Board;

public sealed class TryModeTests : IDisposable
{
    const string Record = "(;AP[qivwq]SZ[9];B[aa];W[bb]C[ \\u0022好棋\\u0022\n](;B[cc];W[dd]C[ \n])(;B[ee];W[ff];B[gg]C[另一种下法]))";

    readonly TestWorld world = new();
    readonly ChessbookRoom room = new();
    readonly TryMode mode;

    public TryModeTests()
    {
        var (record, game) = (new ChessData(), new Game());
        CSGF.SGF2ChessData(Record, record, game);
        room.SetChessbookData(game, record);
        mode = new TryMode(() => room, new RefBookRoom());
    }

    /// <summary>The stones on the diagonal, where all the moves of these tests lie.</summary>
    string Diagonal => string.Concat(mode.GetChessData.board.GetPieces().Where((_, point) => point % 20 == 0).Take(9));

    public void Dispose() => world.Dispose();

    [Fact]
    public void Tried_moves_are_left_at_once_and_the_record_stays_as_it_was()
    {
        mode.GoTo(1);
        Assert.False(mode.PutStone(0, 0));
        Assert.False(mode.isTry);

        mode.PutStone(8, 8);
        mode.Rebase();
        mode.PutStone(7, 7);
        Assert.Equal(("100000012", 3), (Diagonal, mode.Shown(0, 0).StartRound));
        mode.GoTo(0);
        Assert.Equal("100000002", Diagonal);

        mode.StopAiStudy();
        Assert.Equal((TryStatus.TS_ORIGIN, "100000000"), (mode.CurTryStatus, Diagonal));
        mode.GoTo(3);
        mode.OnClickTry();
        Assert.Equal((TryStatus.TS_LIVE, "100000000", 4), (mode.CurTryStatus, Diagonal, mode.MoveCount));
    }

    [Fact]
    public void The_commentary_of_a_move_offers_the_variations_that_follow_it()
    {
        var cell = JieShuoModel.AddChessBranch(room, 2);
        var entry = Assert.Single(cell.chatInfoList);
        Assert.Equal(("【第2手】", "\"好棋\"", "另一种下法"), (cell.roundTitle, cell.liveComment, entry.msg_content));
        Assert.Equal("", JieShuoModel.AddChessBranch(room, 4).liveComment);

        mode.OpenRefbranch(new ChatInfo { iType = ChatInfo.Type.Text, branchInfo = entry.branchInfo });
        Assert.False(mode.isTry);
        mode.OpenRefbranch(entry);
        Assert.Equal(("120012100", 2), (Diagonal, mode.GameRound));
        mode.StopAiStudy();
        Assert.Equal((TryStatus.TS_ORIGIN, "120000000"), (mode.CurTryStatus, Diagonal));
    }

    [Fact]
    public void Rich_comments_take_the_place_of_the_plain_one()
    {
        room.GetChessData().ParseMainBranchRichCommentFromJsonUTF8("""
            {"allcomment":[{"round":2,"richcomment":[
                {"type":1,"comment":"要点","user":{"id":7,"namegradetxt":"听松","color":1193046}},
                {"type":2,"voice":{"id":"a","time":12}}]}]}
            """);
        var cell = JieShuoModel.AddChessBranch(room, 2);
        Assert.Equal("", cell.liveComment);
        Assert.Equal(
            [ChatInfo.Type.GuideSQUserWord, ChatInfo.Type.GuideVoice, ChatInfo.Type.GuideRefBranch], cell.chatInfoList.Select(entry => entry.iType));
        Assert.Equal(Avalonia.Media.Color.FromRgb(86, 52, 18), cell.chatInfoList[0].txt_color);
    }
}
