namespace Mochuan.Practice.Engine;

/// <summary>How well a player plays.</summary>
/// <param name="Visits">How many positions it looks at for a move.</param>
/// <param name="Whims">0: always the move that seems best. 1: any move as often as a strong player would think of it. More: plausible moves with less distinction.</param>
/// <param name="Oversights">The share of moves at which it goes on as if the other side had not just moved.</param>
/// <param name="Reflexes">The share of moves at which it only sets a stone beside the other side's last one, and sees neither what is in danger nor what can be taken.</param>
/// <param name="Slips">The share of careless moves in the capture game.</param>
/// <param name="Seconds">How long it thinks about a move at most, on a busy machine.</param>
/// <param name="LostBehind">So many points behind on 19 lines it would give up an empty board. Fewer are enough later on. Without it, it plays to the end.</param>
public sealed record Skill(
    int Visits, double Whims = 0, double Oversights = 0, double Reflexes = 0, double Slips = 0, double Seconds = 1, double LostBehind = double.PositiveInfinity);
