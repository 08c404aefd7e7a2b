using BenchmarkDotNet.Attributes;

namespace Mochuan.Bench;

/// <summary>The work behind every list of records, thumbnail and replay.</summary>
[MemoryDiagnoser]
[OperationsPerSecond]
public class RecordBench
{
    readonly string[] records = [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Records")).Order().Select(File.ReadAllText)];
    readonly ChessData longest = new();
    readonly BoardData board = new();
    SetPieceBranch moves = null!;
    int next;

    [GlobalSetup]
    public void ReadLongest()
    {
        CSGF.SGF2ChessData(records.MaxBy(text => text.Length)!, longest, new());
        moves = longest.setPiece.mainBranch;
    }

    /// <summary>Reads a record and plays it through.</summary>
    [Benchmark]
    public bool ReadRecord() => CSGF.SGF2ChessData(records[next++ % records.Length], new(), new());

    /// <summary>Places the next move of the longest game, captures and all, starting over at its end.</summary>
    [Benchmark]
    public PutStoneResult PlaceMove()
    {
        var move = next++ % moves.size;
        if (move == 0)
            board.Init(BoardSize.BS_19, 0, new(), 0, ChessRule.CHINA);
        board.currStone = moves[move].side;
        return board.PutStone(moves[move].x, moves[move].y, out _);
    }

    /// <summary>Steps back from the end of the longest game, and on again.</summary>
    [Benchmark(OperationsPerInvoke = 2)]
    public void StepBack()
    {
        longest.Backward(1);
        longest.Forward(1);
    }
}
