namespace Mochuan.Practice.Problems;

/// <summary>A life-and-death problem with its answers. Problem 3412 is the twelfth of topic 4 in level 3.</summary>
public sealed record Problem(int Id, string Sgf)
{
    public static int IdOf(int level, Topic topic, int number) => level * 1000 + (int)topic * 100 + number;

    public int Level => Id / 1000;
    public Topic Topic => (Topic)(Id / 100 % 10);
    public int Number => Id % 100;
}
