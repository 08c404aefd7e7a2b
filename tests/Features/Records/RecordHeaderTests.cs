using Mochuan.Client.Features.Records;

namespace Mochuan.Tests.Features.Records;

public sealed class RecordHeaderTests
{
    [Theory]
    [InlineData("RU[Chinese]KM[375]RE[B+1.75]", 1, 0, "升降级 分先|中国|黑胜|1又3/4子")]
    [InlineData("KM[650]RE[W+3.5]", 2, 0, "友谊赛 分先|日韩|白胜|3.5目")]
    [InlineData("HA[2]RE[W+R]", 7, -2, "比赛 让2子|日韩|白胜|超时胜")]
    [InlineData("RE[B+R]", 0, 0, "分先|日韩|黑胜|中盘胜")]
    [InlineData("RE[B+R]RN[7]", 4, -1, "直播 分先|日韩|黑胜|掉线胜")]
    [InlineData("RE[draw]", 8, 0, "记谱 分先|日韩|不分|胜负")]
    [InlineData("SZ[13]RL[2]RN[13]RE[W+R]", 2, -1, "友谊赛|吃5子胜|白胜|吃子胜")]
    [InlineData("RL[2]RE[W+R]", 0, -1, "日韩|日韩|白胜|中盘胜")]
    public void Title_rule_and_result(string properties, int gameType, int result, string texts)
    {
        using var world = new TestWorld();
        var game = new Game();
        CSGF.SGF2ChessData($"(;{properties})", new(), game);
        var header = RecordHeader.Of(game, gameType, result);
        Assert.Equal(texts, $"{header.Title}|{header.Rule}|{header.Winner}|{header.Points}");
    }

    [Fact]
    public void The_coachs_report_holds_over_the_record_where_it_speaks()
    {
        using var world = new TestWorld();
        var game = new Game();
        CSGF.SGF2ChessData("(;KM[650]RE[W+R])", new(), game);
        var header = RecordHeader.FormatAiCoachReportResult(game, gameType: 2, new() { winner = 2, point = -2, gametype = 1 });
        Assert.Equal("升降级 分先|黑贴6.5目|白胜|超时胜", $"{header.Title}|{header.Komi}|{header.Winner}|{header.Points}");
    }

    [Fact]
    public void Rounds_and_colours_stay_within_their_range()
    {
        Assert.Equal([2, 4, int.MinValue], new[] { 2.5f, 3.5f, float.PositiveInfinity }.Select(RecordRounds.CeilToInt));
        Assert.Equal(StoneColor.SC_NONE, RecordRounds.GetTurnColor(3));
        Assert.Equal(StoneColor.SC_WHITE, RecordRounds.previousRoundStoneColor(new([new SetPiece(0, 0, StoneColor.SC_WHITE)]), 0));
    }

    /// <summary>A move is b or w; the run is its length, its start, the place of the move in it, and its colour.</summary>
    [Theory]
    [InlineData("bwbw", 2, 0, 0, "0 0 0 SC_NONE", 1)]
    [InlineData("bwwb", 1, 0, 1, "2 1 0 SC_WHITE", 12)]
    [InlineData("bwwb", 3, 0, 1, "2 2 2 SC_WHITE", 1)]
    [InlineData("bwbbbw", 2, 1, 0, "3 2 0 SC_BLACK", 21)]
    [InlineData("bwbbbw", 3, 1, 0, "3 3 1 SC_BLACK", 1)]
    [InlineData("bwwbbww", 7, 1, 2, "2 6 2 SC_WHITE", 2)]
    public void Daggers_are_read_off_the_moves(string moves, int round, int black, int white, string run, int next)
    {
        var daggers = new Daggers(new(moves.Select(move => new SetPiece(0, 0, move == 'b' ? StoneColor.SC_BLACK : StoneColor.SC_WHITE))));
        var info = daggers.GetConsecutiveInfo(round);
        Assert.Equal((black, white), daggers.GetZodereNum(round));
        Assert.Equal((run, next), ($"{info.TotalLength} {info.Start} {info.Position} {info.Color}", daggers.GetNextZodereType(round)));
    }
}
