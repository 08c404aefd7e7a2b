using Avalonia.Headless.XUnit;
using Mochuan.Client.Features.Modes;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Model;
using Mochuan.Tests.Practice;
using ENGameEndReason = proto.game.ENGameEndReason;

namespace Mochuan.Tests.Features.Play;

/// <summary>Whole games between clients, through the practice service.</summary>
public sealed class SessionTests : IDisposable
{
    const int FriendlyField = 106;

    readonly PracticeService service = new();
    GameClient black = null!, white = null!;

    public void Dispose() => service.Dispose();

    GameClient[] Both => [black, white];

    void Begin()
    {
        GameClient[] clients = [new(service, "甲"), new(service, "乙")];
        foreach (var client in clients)
            client.Do(() => GameSvrMgrCommand.Inst.ReqAutoMatching(FriendlyField));
        foreach (var client in clients)
            client.Until(() => GameData.Inst.CanPutStone);
        black = clients.Single(client => client.Color == StoneColor.SC_BLACK);
        white = clients.Single(client => client.Color == StoneColor.SC_WHITE);
    }

    void Play(params (int X, int Y)[] moves)
    {
        foreach (var (index, (x, y)) in moves.Index())
        {
            (index % 2 == 0 ? black : white).Play(x, y);
            service.Until(() => black.Moves == white.Moves);
        }
    }

    [AvaloniaFact]
    public void Both_boards_show_the_same_game()
    {
        Begin();
        Play((1, 0), (2, 0), (0, 1), (3, 1), (1, 2), (2, 2), (9, 9), (1, 1), (2, 1));
        Assert.Equal(black.Board, white.Board);
        Assert.Equal('0', black.Board[19 + 1]);
    }
}
