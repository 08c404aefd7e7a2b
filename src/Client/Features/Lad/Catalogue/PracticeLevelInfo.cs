using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>A level of difficulty with its knowledge points.</summary>
public sealed class PracticeLevelInfo(F_LevelInfo info)
{
    public int Level => info.level ?? 0;
    public string Name => StrUtil.GetStrVariable(info.name ?? "");
    public string desc => StrUtil.GetStrVariable(info.desc ?? "");
    public int count => info.count ?? 0;

    public List<PracticeLevelKnowledgePoint> PracticeLevelKnowledgePoints { get; set; } = [];

    /// <summary>The knowledge point that was practised last.</summary>
    public int last_knowledge_id { get; set; }
}
