namespace Mochuan.Client.Features.Ai;

/// <summary>The AI's best move by the moves that lead to its position. Lines match when their points and colours do.</summary>
public sealed class NotationHandState
{
    readonly List<(SetPieceBranch Line, KatagoData State)> states = [];

    public void Add(SetPieceBranch line, KatagoData state) => states.Insert(0, (line, state));

    public bool ChickisInit(SetPieceBranch line) => ChickisInitRe(line) is not null;

    /// <summary>The stored line that matches this one.</summary>
    public SetPieceBranch? ChickisInitRe(SetPieceBranch line) => Find(line).Line;

    /// <summary>An empty one for a position that has none.</summary>
    public KatagoData GetNotationState(SetPieceBranch line) => Find(line).State ?? new();

    public SetPiece? GetNotationStateFirstSetpiece(SetPieceBranch line) => GetNotationState(line).Pieces.FirstOrDefault();

    public (float Rate, float Score) GetNotationStateRate(SetPieceBranch line)
    {
        var state = GetNotationState(line);
        return (state.WinRate, state.ScoreLead);
    }

    static IEnumerable<(int, int, StoneColor)> Stones(SetPieceBranch line) => line.Select(move => (move.x, move.y, move.side));

    (SetPieceBranch? Line, KatagoData? State) Find(SetPieceBranch line) => states.Find(entry => Stones(entry.Line).SequenceEqual(Stones(line)));
}
