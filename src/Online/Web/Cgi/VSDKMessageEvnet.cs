namespace Mochuan.Online.Web;

/// <summary>The events of the bus under which <see cref="VSDKService"/> hands replies on.</summary>
public enum VSDKMessageEvnet
{
    /// <summary>With a <see cref="MsgCGIChessPlayerInfo"/>.</summary>
    OnVSDKCGIQeruyChessPlayerInfo = 273,

    /// <summary>With a <see cref="VSDKMessage.MsgCGIRevDonner"/>.</summary>
    OnVSDKFriendMailReaded = 57,

    /// <summary>These three with a <see cref="VSDKMessage.MsgCGIResult"/>.</summary>
    OnCGIRegisterPlayerInfo = 275,
    OnCGICheckRegisterName = 276,
    OnCGICheckAutoRegisterName = 277,

    /// <summary>With how far the login is, in percent.</summary>
    OnloginLodingInfo = 300,

    /// <summary>With the reply's text.</summary>
    OnCGIRequestBetHistory = 1201,

    /// <summary>With a uid; the signed-in user is fetched again, whichever it is.</summary>
    GetPersonInfo = 210,

    /// <summary>With the older lobby's result for a chat line.</summary>
    OnChatMsgResponse = 305,
}
