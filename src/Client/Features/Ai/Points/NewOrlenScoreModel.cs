using proto;

namespace Mochuan.Client.Features.Ai;

/// <summary>The user's AI points and the tasks that earn them, as last received.</summary>
public sealed class NewOrlenScoreModel
{
    public IReadOnlyList<ItemStatus> taskList { get; set; } = [];

    /// <summary>Null until the first answer.</summary>
    public int? totalScore { get; set; }

    /// <summary>The paragraphs of the rules.</summary>
    public IReadOnlyList<IReadOnlyList<string>> taskExplain { get; set; } = [];
}
