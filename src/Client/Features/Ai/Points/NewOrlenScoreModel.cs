using proto;

namespace Mochuan.Client.Features.Ai;

/// <summary>The tasks that earn AI points, as last received.</summary>
public sealed class NewOrlenScoreModel
{
    /// <summary>Null until the first answer.</summary>
    public IReadOnlyList<ItemStatus>? taskList { get; set; }

    /// <summary>The paragraphs of the rules.</summary>
    public IReadOnlyList<IReadOnlyList<string>> taskExplain { get; set; } = [];
}
