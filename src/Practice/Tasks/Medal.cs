namespace Mochuan.Practice.Tasks;

/// <summary>A gem that pays for one turn of the lottery's wheel.</summary>
/// <param name="Worth">How many times the prizes of the smallest gem its wheel holds.</param>
public sealed record Medal(int Id, string Name, string Picture, int Worth)
{
    public static readonly Medal CatsEye = new(101, "猫眼石", "medal-cats-eye", 1);
    public static readonly Medal Emerald = new(102, "绿宝石", "medal-emerald", 2);
    public static readonly Medal Sapphire = new(103, "蓝宝石", "medal-sapphire", 3);
    public static readonly Medal Ruby = new(104, "红宝石", "medal-ruby", 5);
    public static readonly Medal Diamond = new(105, "金刚石", "medal-diamond", 8);

    public static readonly Medal[] All = [CatsEye, Emerald, Sapphire, Ruby, Diamond];

    public Asset Asset => new($"medal {Id}");
}
