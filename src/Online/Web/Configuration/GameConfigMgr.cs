using System.Xml.Linq;
using static Mochuan.Rules.RemoteConfig;

namespace Mochuan.Online.Web;

/// <summary>The timing of the network and of matching, and what can be played.</summary>
public sealed partial class GameConfigMgr : SingletonBase<GameConfigMgr>
{
    const string PlayTypes = "QgwGameChoiceSceneList_V3";

    readonly RemoteConfig config = RemoteConfig.Inst;

    // In seconds

    public int HeartBeatInterval => config.Length("NetStateConfig@HeartBeatInterval");

    public int OnlinerReportInterval => config.Length("NetStateConfig@OnlinerReportInterval");

    public int ReportLagInterval => config.Length("NetStateConfig@ReportLagInterval");

    public int GameSvrHeartBeatOutOfTime => config.Length("NetStateConfig@GameSvrHeartBeatOutOfTime");

    public int QgwChannelHeartBeatOutOfTime => config.Length("NetStateConfig@QgwChannelHeartBeatOutOfTime");

    public int NewQGWMatchingWaitingTime => config.Length("GameSvrMGrConfig@NewQGWMatchingWaitingTime");

    public int LADContinueLimitTime => config.Length("GameSvrMGrConfig@LADContinueLimitTime");

    /// <summary>A room's heartbeat goes out every so many frames.</summary>
    public int GameSvrHeartBeatGapFrame => config.Length("GameSvrMGrConfig@GameSvrHeartBeatGapFrame");

    /// <summary>1 shows the server's own words when it refuses a complaint.</summary>
    public int CallGMShowResult => config.Number("GameSvrMGrConfig@CallGMShowResult");

    /// <summary>The news list: page, type, start and count.</summary>
    public string PullWebInfoURL => config.Url("FGUIWebInfoConfig@PullWebInfoURL");

    /// <summary>The fields that may be matched besides 105 and 106.</summary>
    public List<int> GrayGameChoiceSceneList { get; private set; } = [];

    public List<PlayTypeItem.SceneTypeInfos> GameChoiceConfigList { get; private set; } = [];

    public List<PlayTypeItem.SceneTypeInfos> GameChoiceConfigListByType(PlayTypeItem.ChoiceSceneType type) =>
        GameChoiceConfigList.FindAll(group => group.roadType == type);

    protected override void Init() => ReadPlayTypes();

    /// <summary>Takes over what the configuration offers now. Where it offers nothing to play, the built-in list counts.</summary>
    public void ReadPlayTypes()
    {
        foreach (var offer in config.Sections(PlayTypes))
        {
            GameChoiceConfigList = [.. offer.Elements("GameChoiceSceneTypeinfos").Select(ReadGroup)];
            // The number stands on the element itself or on its children, depending on who wrote the copy.
            var grayFields = offer.Elements("GraySceneID").DescendantsAndSelf();
            GrayGameChoiceSceneList = [.. grayFields.Select(entry => Number(entry, "value")).OfType<int>().Distinct()];
            if (GameChoiceConfigList.Exists(group => group.typeInfos.Count > 0))
                return;
        }
    }

    static PlayTypeItem.SceneTypeInfos ReadGroup(XElement element)
    {
        var group = new PlayTypeItem.SceneTypeInfos();
        foreach (var child in element.Elements())
            if (Number(child, "SceneType") is { } type)
                group.roadType = (PlayTypeItem.ChoiceSceneType)type;
            else if (Number(child, "SceneID") is { } field)
                group.typeInfos.Add(ReadPlayType(child, field));
            else
                Log.Error($"This is no play type: {child}");
        return group;
    }

    static PlayTypeItem.PlayTypeInfo ReadPlayType(XElement element, int field) => new()
    {
        Index = Number(element, "Index") ?? 0,
        SceneID = field,
        OldIndex = Number(element, "OldIndex") ?? -1,
        TitleDes = Text(element, "TitleDes"),
        RuleDes = Text(element, "RuleDes"),
        FixtureDes = Text(element, "FixtureDes"),
        FixtureImgLen = Number(element, "FixtureImgLen") ?? 0,
        FixtureStyle = Number(element, "FixtureStyle") ?? 0,
        PlayTypeStyle = Number(element, "PlayTypeStyle") ?? 0,
        ItemBGStyle = Number(element, "ItemBGStyle") ?? 0,
        BoardNum = Number(element, "BoardNum") ?? 0,
        CombatDes = Text(element, "CombatDes"),
        JuShi = Number(element, "JuShi") ?? 0,
        DuMiao = Number(element, "DuMiao") ?? 0,
        OverTimeCount = Number(element, "OverTimeCount") ?? 0,
        TotalNum = Number(element, "TotalNum") ?? 0,
        TimePerQuestion = Number(element, "TimePerQuestion") ?? 0,
        LADType = Number(element, "LADType") ?? 0,
        UseTime = (string?)element.Attribute("UseTime") ?? "",
        Pay = Text(element, "Pay"),
        Win = Text(element, "Win"),
    };

    /// <summary>The service may send a text in several languages; otherwise the client's own table translates it.</summary>
    static string Text(XElement element, string attribute) =>
        (string?)element.Attribute(attribute + Language.Current.Ending) ?? StrUtil.GetStr((string?)element.Attribute(attribute) ?? "");
}
