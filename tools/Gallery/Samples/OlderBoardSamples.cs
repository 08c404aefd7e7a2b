using Avalonia.Controls;
using Avalonia.Layout;
using Avalonia.Media;
using Mochuan.Client.App;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Gallery;

/// <summary>The boards that no screen uses, each with what sets it apart.</summary>
static class OlderBoardSamples
{
    static readonly (int Row, int Col)[] Moves = [(2, 6), (6, 2), (6, 6), (2, 2), (4, 5), (4, 3), (7, 4)];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["older-board-game"] = () =>
        {
            var board = ShowMarked(new ChessBoard());
            board.ShowPiece(4, 8, 2);
            board.DrawCrossLine(4, 8);
            board.DrawLittleHandConfrim(4, 8, canPut: true);
            board.ShowPieceCountTimer("7");
        },
        ["older-board-mini"] = () =>
        {
            var board = ShowMarked(new ShareBoardMini { Width = 480 });
            board.DrawRoundNum(4, 5, 1, "5");
            board.DrawLittleHand(5, 4);
        },
        ["older-board-plain"] = () =>
        {
            var board = new FariyMiniGoBoard(Show(new RezovEvBoard()));
            board.InitBoard(9, RezovEvBoard.BoardStyle.Woody, showCoordinate: false);
            Play((row, col, color) => board.DrawStone(color, row, col));
            for (var row = 0; row < 9; row++)
                board.ShowTrendPoint(1, row, 8);
        },
        ["older-board-physics"] = () =>
        {
            var board = Show(new PhysicsBoard());
            Play((row, col, color) => board.DrawPhysicsStone(row, col, color));
            foreach (var (col, type) in Enum.GetValues<PhysicsBoard.StoneMarkType>().Index())
                board.ShowPhysicsIcon(new(0, 2 + col, type));
        },
    };

    static T Show<T>(T board) where T : RezovEvBoard
    {
        board.VerticalAlignment = VerticalAlignment.Center;
        AppUIManager.Inst.Stage.Show(new Panel { Margin = new(12), Children = { board } }, WindowLevel.Scene);
        return board;
    }

    static T ShowMarked<T>(T board) where T : ObjectBoard
    {
        Show(board).SetBoardSize(9);
        Play((row, col, color) => board.ShowPiece(row, col, color));
        board.DrawLastPieceAnmi(Moves[^1].Row, Moves[^1].Col);
        for (var i = 0; i < 5; i++)
            board.ShowMark(1, 2 + i, (ObjectBoard.ShareBoardMarkType)i);
        board.ShowMarkLabel(2, 2, "A");
        foreach (var (index, corner) in new Avalonia.Point[] { new(1, 3), new(1, 7), new(3, 7) }.Index())
            board.ShowlineRendererr(0, Colors.SteelBlue, Colors.Firebrick, corner, index + 1, width: 4);
        return board;
    }

    static void Play(Action<int, int, int> draw)
    {
        foreach (var (index, (row, col)) in Moves.Index())
            draw(row, col, 1 + index % 2);
    }
}
