namespace Mochuan.Client.Features.Shop;

/// <summary>Where the membership screen was opened from; the statistics service counts by these numbers.</summary>
public enum VipOpenFrom
{
    Unknown = 0,
    GuessSupport = 1,
    RedPacket = 2,
    GameSkin = 3,
    SelectAi = 4,
    SelectGame = 5,
    GoldFarm = 6,
    ShopRevamp = 7,
    ShopLegacy = 8,
    HallIos = 9,
    Avatar = 10,
    PrivateChat = 11,
    LiveCheer = 12,
    VipExpire = 13,
    BrassGuide = 14,
    BrassSubscribe = 15,
    Setting = 16,
    LadPractice = 17,
    Advertisement = 18,
    Orlen = 19,
    AiCoachPk = 20,
    Lottery = 21,
    GameVipAuth = 22,
}
