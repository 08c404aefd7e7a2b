namespace Mochuan.Rules.Model;

/// <summary>A tag that a commentator or the service has put on a move.</summary>
public sealed record RoundTagInfo(string tag_name, int tag_type, int level, bool man_set);
