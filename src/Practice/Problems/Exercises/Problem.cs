namespace Mochuan.Practice.Problems;

/// <summary>A life-and-death problem with its answers. Both its numbers stay as they are: what users have done is stored under them.</summary>
/// <param name="Id">3412 is the twelfth problem of topic 4 in level 3.</param>
/// <param name="TowerId">30007 is the seventh problem in level 3 of the tower.</param>
public sealed record Problem(int Id, int TowerId, string Sgf)
{
    public static int IdOf(int level, Topic topic, int number) => level * 1000 + (int)topic * 100 + number;

    public int Level => Id / 1000;
    public Topic Topic => (Topic)(Id / 100 % 10);
    public int Number => Id % 100;
}
