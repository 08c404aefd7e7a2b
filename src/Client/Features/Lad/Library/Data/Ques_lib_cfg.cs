using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>The numbers of people that a bounty can be shared by, each with a suggested amount.</summary>
public sealed class Ques_lib_cfg : SessionSingleton<Ques_lib_cfg>
{
    /// <summary>The built-in tiers until the server sends its own.</summary>
    public List<Rewardcfg> rewardcfgList { get; set; } =
    [
        new() { personcount = 5, money = 3_000_000 },
        new() { personcount = 10, money = 5_000_000 },
        new() { personcount = 20, money = 10_000_000 },
        new() { personcount = 50, money = 20_000_000 },
        new() { personcount = 100, money = 30_000_000 },
    ];
}
