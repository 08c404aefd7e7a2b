namespace Mochuan.Online.Web;

/// <summary>Pages and figures of the older servers.</summary>
public sealed partial class GameUrlConfigManager
{
    public static GameUrlConfigManager GetInstance() => Inst;

    public string FetchUserTopList => Host(WebHost.Accounts) + "/httpRequest/requestTopList2021/userid/";

    public string FirstTimeGuessAwardUrl => config.Url("FirstTimeGuessAwardUrl_s@value");

    public string ChinaPosJudgeUrl => Host(WebHost.Judge) + "/judge/ChinaPosJudge";

    public string kataGoPosJudgeUrl => Host(WebHost.Judge) + "/judge/SmallBoardPosJudge";

    public string PhotoRecognitionUrl => config.Url("PhotoRecognitionUrl_s@url");

    public string AIPassShareQRUrl => config.Url("AIPassShareQRUrl@value");

    /// <summary>Seconds to answer a friend's invitation.</summary>
    public int InvitTime => config.Number("InvitTime@value");

    /// <summary>The same for one that came through a messaging app.</summary>
    public int InvitPlatTime => config.Number("InvitPlatTime@value");

    public string ReportClickJinNangMiJiRequestUrl => config.Url("GameUrl/ReportClickJinNangMiJiRequestUrl@url");

    public int ShowInviteVersionNotice => config.Number("GameFlag/ShowInviteVersionNotice@value");

    /// <summary>Calls a moderator into a game; empty while the service offers none.</summary>
    public string CallGMUrl => config.Url("GameUrl/CallGMUrl@url");

    /// <summary>The host that translates texts; empty while the service offers none.</summary>
    public string TranslatorUrl => config.Url("GameUrl/TranslatorUrl@url");

    public string ReportNewPlayerLoginRequestUrl => config.Url("GameUrl/ReportNewPlayerLoginRequestUrl@url");

    public int RecordShareFlag => config.Number("H5ShareControl/RecordShareFlag@value");

    /// <summary>Beginners are below this grade.</summary>
    public int Grade_Low => config.Number("NewPlayer/Grade_Low@value");

    /// <summary>Seconds after the registration for which a player is new.</summary>
    public int NewPlayerRegisterTime => config.Number("NewPlayer/NewPlayerRegisterTime@value");

    public int TotalGameNum_NewPlayer => config.Number("NewPlayer/TotalGameNum_NewPlayer@value");

    /// <summary>Percent.</summary>
    public int WinRate_NewPlayer => config.Number("NewPlayer/WinRate_NewPlayer@value");
}
