namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The fly-cutter fields that the configuration offers.</summary>
public static class FlyCutterFields
{
    /// <summary>A version that a store is reviewing offers fewer.</summary>
    public static List<PlayTypeItem.PlayTypeInfo> All =>
    [
        .. GameConfigMgr.Inst.GameChoiceConfigListByType(PlayTypeItem.ChoiceSceneType.FlyCut)
            .Take(AppData.Inst.ThisVersionInReview ? 1 : int.MaxValue)
            .SelectMany(group => group.typeInfos)
            .Where(entry => entry.SceneID != FlyCutterFieldIds.Double || !AppData.Inst.ThisVersionIOSInReview),
    ];

    /// <summary>Looks for an opponent; nothing happens for a field that is not offered.</summary>
    public static void Match(int field)
    {
        if (All.Find(entry => entry.SceneID == field) is { } playType)
            Entrances.Open.Match(playType);
    }

    public static bool Has(PlayTypeItem.PlayTypeInfo playType) => All.Exists(entry => entry.SceneID == playType.SceneID);

    public static string Terms(PlayTypeItem.PlayTypeInfo field) => StrUtil.GetStr("{0}(门票{1})", field.Win, field.Pay);
}
