using Mochuan.Client.Features.Modes;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>The fly-cutter fields that the configuration offers.</summary>
public static class FlyCutterFields
{
    public const int Free = 110, Junior = 111, Middle = 112, High = 113, Ranked = 119, Double = 121, Friend = 124;

    /// <summary>The fields of matches of several games, which not everybody may enter.</summary>
    public const int BestOfThreeMatching = 115, BestOfSeven = 116, BestOfThree = 118;

    /// <summary>What <see cref="AppData.currentPanel"/> is from the choice of a fly-cutter field on.</summary>
    public const int Panel = 3;

    /// <summary>A version that a store is reviewing offers fewer.</summary>
    public static List<PlayTypeItem.PlayTypeInfo> All =>
    [
        .. GameConfigMgr.Inst.GameChoiceConfigListByType(PlayTypeItem.ChoiceSceneType.FlyCut)
            .Take(AppData.Inst.ThisVersionInReview ? 1 : int.MaxValue)
            .SelectMany(group => group.typeInfos)
            .Where(entry => entry.SceneID != Double || !AppData.Inst.ThisVersionIOSInReview),
    ];

    /// <summary>Looks for an opponent; nothing happens for a field that is not offered.</summary>
    public static void Match(int field)
    {
        if (All.Find(entry => entry.SceneID == field) is not { } playType)
            return;
        AppData.Inst.currentPanel = Panel;
        GameModeSelectView.ProcessItemMatching(playType);
    }

    public static string Terms(PlayTypeItem.PlayTypeInfo field) => StrUtil.GetStr("{0}(门票{1})", field.Win, field.Pay);
}
