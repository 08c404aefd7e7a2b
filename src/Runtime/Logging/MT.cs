namespace LegacyQivwq;

/// <summary>The part of the client that a log line comes from.</summary>
public enum MT
{
    Undefined,
    Login,
    Selection,
    Game,
    Shop,
    Bag,
    Avatar,
    LoadResources,
    Gaming,
    QiPu,
    Live,
    Chat,
    Hall,
    ZadaruvGaming,
    ZadaruvStudy,
    QGW,
    VersionControl,
    NativeTool,
    Registe,
    PersonInfo,
    AD,
    GOLDFARM,
    USERINFO,
    PHOTO_RECOGNITION,
}
