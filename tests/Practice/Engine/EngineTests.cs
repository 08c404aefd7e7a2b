using Mochuan.Client.Model;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;
using GameRule = proto.game.GameRule;

namespace Mochuan.Tests.Practice;

public sealed class EngineTests
{
    /// <summary>On nine lines: black has the left side, white the right one with a black stone caught in it.</summary>
    const string Ended = """
        .X.XO.O.O
        .X.XO.O.O
        .X.XO.O.O
        .X.XO.O.O
        .X.XOXO.O
        .X.XO.O.O
        .X.XO.O.O
        .X.XO.O.O
        .X.XO.O.O
        """;

    static string Grid(string board) => string.Concat(board.Split('\n')
        .Select(row => row.Trim().Replace('.', '0').Replace('X', '1').Replace('O', '2').PadRight(19, '0'))).PadRight(361, '0');

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_caught_stone_counts_for_its_captor(bool isOver)
    {
        using var engine = GnuGo.Start();
        Assert.SkipWhen(engine is null, "GNU Go is not installed");
        var judgement = await engine.Judge(Grid(Ended), 9, isOver);
        Assert.Equal((36f, 18, 18, 1), (judgement.BlackArea, judgement.BlackPoints, judgement.WhitePoints, judgement.BlackDead));
        Assert.True(judgement.IsSettled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Points_that_only_one_side_borders_on_are_its_own(bool isOver)
    {
        const string ended = """
            ..OXXXXO...
            ..OX..XO.O.
            ..OOXX.XO..
            ..OXXXXXOO.
            ..OOOX.XXXO
            ..OXXXOOOOO
            ..OXX.XX.XO
            .OXXOXX.XXX
            ..OOOXOOX.X
            ...OXXO.XX.
            ...OOO.OOOX
            """;
        using var engine = GnuGo.Start();
        Assert.SkipWhen(engine is null, "GNU Go is not installed");
        var judgement = await engine.Judge(Grid(ended), 11, isOver);
        Assert.Equal((4, 49f), (judgement.Neutral, judgement.BlackArea));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("not a program")]
    [InlineData("#!/bin/sh\nexit 1")]
    [InlineData("#!/bin/sh\nwhile read command; do printf '= nonsense\\n\\n'; done")]
    [InlineData("#!/bin/sh\nwhile read command; do :; done")]
    public async Task Our_own_player_stands_in_for_an_engine_that_is_missing_broken_or_stuck(string? script)
    {
        if (OperatingSystem.IsWindows())
        {
            Assert.Skip("The engines here are shell scripts");
            return;
        }
        var program = Path.GetTempFileName();
        File.WriteAllText(program, script);
        File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        var starts = 0;
        var clock = new HandClock();
        using var engines = new EnginePool(() =>
        {
            starts++;
            return script is null ? null : new GnuGo(program);
        }, clock)
        { TimeLimit = TimeSpan.FromMilliseconds(100) };
        var player = new BestPlayer(engines, new Random(1), level: 1);
        var match = new Match(new GameRule { boardsize = 9, chess_rule = (int)ChessRule.CHINA });

        for (var move = 0; move < 4; move++)
        {
            var choice = await player.Choose(match, TestContext.Current.CancellationToken);
            Assert.True(match.Play(match.ToMove, choice.X, choice.Y));
            Assert.True(player.HasStoodIn);
        }
        Assert.True(script is null || starts == 2, "It is tried once more, and then left alone");

        clock.Pass(EnginePool.PauseAfterFailures);
        var judgement = await new Judge(engines).Of(Grid(Ended), 9, isOver: true);
        Assert.Equal((36f, 1, true), (judgement.BlackArea, judgement.BlackDead, judgement.IsByStandIn));
        Assert.True(script is null || starts == 3, "After a pause it gets another chance");
        Assert.Equal(0, engines.Processes);
        File.Delete(program);
    }

    [Theory]
    [InlineData(ChessRule.CHINA)]
    [InlineData(ChessRule.CHIZI)]
    public async Task Our_own_player_finishes_a_game_and_never_breaks_a_rule(ChessRule rule)
    {
        var match = new Match(new GameRule { boardsize = 9, chess_rule = (int)rule });
        var player = new SimplePlayer(new Random(1));
        while (!match.EndsWithTwoPasses && match.Outcome is null)
        {
            Assert.True(match.Moves.Count < 400, match.Sgf("", ""));
            var choice = await player.Choose(match, TestContext.Current.CancellationToken);
            Assert.True(choice.IsStone ? match.Play(match.ToMove, choice.X, choice.Y) : match.Pass(match.ToMove));
        }
        Assert.Equal(rule == ChessRule.CHIZI, match.Outcome is not null);
        Assert.Equal(match.Moves.Count, match.Stamp);
        using var noEngine = new EnginePool(() => null, TimeProvider.System);
        Assert.True((await new Judge(noEngine).Of(match.Position(), 9)).IsSettled || rule == ChessRule.CHIZI);
    }
}
