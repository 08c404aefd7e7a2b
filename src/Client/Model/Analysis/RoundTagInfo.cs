namespace Mochuan.Client.Model;

/// <summary>A word that a commentator, or the service by itself, put to a move.</summary>
public sealed record RoundTagInfo(string tag_name, int tag_type, int level, bool man_set);
