namespace Mochuan.Client.Ui;

/// <summary>Components that a class of ours draws instead of a template file.</summary>
static class Components
{
    public static readonly FrozenDictionary<string, Func<Control>> ByAddress = new Dictionary<string, Func<Control>>
    {
        ["ui://CommonRes/GoBoard"] = () => new RezovEvBoard(),
        ["ui://tk07ndfu8wuh2u"] = () => new Stone(),
    }.ToFrozenDictionary();
}
