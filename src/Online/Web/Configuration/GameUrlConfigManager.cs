using System.Xml.Linq;

namespace Mochuan.Online.Web;

/// <summary>The web addresses, switches and limits that features ask for when they act.</summary>
/// <remarks>Numbers in braces are filled in by the caller, in the order of the address.</remarks>
public sealed partial class GameUrlConfigManager : SingletonBase<GameUrlConfigManager>
{
    readonly RemoteConfig config = RemoteConfig.Inst;

    // The service

    public string HttpWebMainUrl => config.Url("GameUrl/HttpWebMainUrl@url");

    public string CGI_RootUrl => Main;

    public string CGI_QPRootUrl => Main;

    public string CGI_UserInfoUrl => config.Url("UserInfo/UserInfoUrl_s@url");

    public string AppLoginLanguageRequestUrl => Main + "/network/AppLoginLanguage";

    public string IosAppStoreDownloadAreaRequestUrl => Main + "/network/IosAppStoreDownloadArea";

    public string ChangeAavatarUrl => Main + "/cgi/UploadUserAvatar";

    public string GetContractInfoByBillUrl => Main + "/shop/GetContractInfoByBill";

    public string FetchJPushRegistrationCfgUrl => Main + "/qiv_push/FetchJPushRegistrationCfg";

    public string JPushRegistrationReportUrl => Main + "/qiv_push/JPushRegistrationReport";

    public string ClientPushEnableReportUrl => Main + "/qiv_push/ClientPushEnableReport";

    public string ClientPushClickReportUrl => Main + "/qiv_push/ClientPushClickReport";

    public string GuessHistoryUrl => config.Url("GuessHistoryUrl_s@value");

    // Reports

    public string ReportUrl => Host(WebHost.Reports) + "/ReportUserActionInfo";

    public string ReportUserActionUrl => Main + "/stats/ReportUserAction";

    public string ReportNewPlayerGameRequestUrl => config.Url("GameUrl/ReportNewPlayerGameRequestUrl@url");

    /// <summary>Takes the log files of a player who reports a fault.</summary>
    public string FarsightReportUrl => config.Url("FarsightReportUrl@value");

    public string app_store_review_url => Main + "/qiv_feedback/CheckPromptAppStoreReview";

    public string report_review__url => Main + "/qiv_feedback/ReportReviewClick";

    // The AI service

    public string HttpOrlenFupanChess => Host(WebHost.Judge) + "/judge/HttpOrlenReplayChess?uid={0}&last_chessid_index={1}&count={2}&token={3}";

    public string HttpOrlenReportChess => Host(WebHost.Judge) + "/judge/HttpOrlenReportChess?uid={0}&last_chessid_index={1}&count={2}&token={3}";

    public string HttpOrlenReportResult => Host(WebHost.Judge) + "/judge/HttpOrlenReportResult?chessid={0}&token={1}&uid={2}";

    public string QivPhotoRecognitionUrl_Test => Host(WebHost.Judge) + "/judge/AutoRecognitionGo_Multipart";

    public string QivPhotoRecognitionUrl => Host(WebHost.Judge) + "/judge/AutoRecognitionGoResult_Multipart";

    public string PhotoRecognitionLeftNumUrl => Host(WebHost.Judge) + "/judge/GetAutoRecognitionGoNum";

    public string PhotoRecognitionTrendUrl => config.Url("PhotoRecognitionTrendUrl_s@value");

    public int UploadPictureTimeout => config.Number("UploadPictureTimeout@value");

    public int ServerProcessingTimeout => config.Number("ServerProcessingTimeout@value");

    /// <summary>Seconds for which photo recognition is blocked after too many requests, and when the service is overloaded.</summary>
    public int FrequencyExceedCountdown => config.Number("FrequencyExceedCountdown@value");

    public int ServerOverloadCountdown => config.Number("ServerOverloadCountdown@value");

    /// <summary>1 while the service wants the log files of each photo that was not recognised.</summary>
    public int AutoFeedBack => config.Number("LogFeedBackControl/AutoFeedBack@value");

    public int ShowScanPageCountdown => config.Number("ShowScanPageCountdown@value");

    public IReadOnlyList<UploadPictureConfig> UploadPictureConfigList =>
    [
        .. config.Sections("UploadPictureConfigs").Where(rules => rules.HasElements).Take(1).Elements("Config").Select(rule =>
            new UploadPictureConfig(StrUtil.GetStr((string?)rule.Attribute("type") ?? ""), Lenient(rule, "resolution"), Lenient(rule, "maxKB"))),
    ];

    // Pages in the client and in shared links

    public string RorozeH5GamingShareURL => config.Url("H5ShareControl/RorozeH5GamingShareURLV2@value");

    public string ChessH5ShareURL => config.Url("H5ShareControl/ChessH5ShareURLV2@value");

    public string UniH5LiveShareURL => config.Url("H5ShareControl/UniH5LiveShareURLV2@value");

    public string FriendGamingShareURL => Pages + "/mochuannewshare/?svrid={0}&svrtype={1}&roomid={2}&createtime={3}&chessid={4}&boardsize={5}"
        + "&support={6}&version={7}&title={8}&desc={9}&roomType={10}"
        + "&statisticsShareType={11}&clientType={12}&chessBoard={13}&chessStone={14}&chessLine={15}";

    public string InviteH5ShareURL => Pages + "/mochuaninvite/MCWQFriendInvite.html?sessionID={0}&gametag={1}&title={2}&uin={3}"
        + "&support={4}&chessid={5}&roroze={6}&gamedata={7}&statisticsShareType={8}&clientType={9}&matchkey={10}";

    public string ShareAPPQRCodeShareURL => Pages + "/mochuaninvite/openapp.html?&gamedata={0}&statisticsShareType={1}";

    public string ShareOrLenInviteUrl => config.Url("GameUrl/ShareOrLenInviteUrl@url");

    public string PhotoRecognitionH5ShareUrl => config.Url("PhotoRecognitionH5ShareUrl_s@value");

    public string H5ShareLad => Pages + "/aliveTrain/?eid={0}&uid={1}&share_time={2}&level={3}&knowledge={4}";

    public string H5ShareLADUrl => Pages + "/LAD?srctype={0}&sqtype={1}&Itemid={2}&";

    public string H5ShareLadChallenge => Pages + "/challenge/home?share_id={0}&share_time={1}&share_platform={2}";

    public string YearOfEventShare => Pages + "/redEnvelope2025/home?";

    public string GuessNextRuleWebUrl => Pages + "/mochuanAppWeb/exerciseRule";

    public string GuessNextCommissionRuleWebUrl => Pages + "/mochuanAppWeb/exerciseRuleTable";

    public string ChampionRuleUrl => Pages + "/mochuanAppWeb/supportRule";

    public string SupportUrl => Pages + "/mochuanAppWeb/support?uid={0}&type={1}";

    public string NetLessonUrl => Pages + "/mochuanAppWeb/study/courseList?uid={0}&timeStamp={1}&openStudyStatus={2}";

    public string NetLessonResultUrl => Pages + "/mochuanAppWeb/study/playing?uid={0}&timeStamp={1}&openStudyStatus={2}&goodsId={3}";

    public string AutomaticRenewalUrl => Pages + "/mochuanAppWeb/automaticRenewal";

    public string SeasonpassRuleUrl => Pages + "/mochuanAppWeb/seasonpassRule";

    public string CoachRadarRuleUrl => Pages + "/AiPrivateCoach/hexagonDataRules";

    public string PayDetailUrl => Pages + "/getDiamondBill/index.html?uid={0}";

    public string LogOutImpPrivacyUrl => Pages + "/unsubscribe/notice.html";

    public string AgreementUrl => Host(WebHost.Documents) + "/complex/qivwqhduseragreement.html";

    public string IntimateUrl => Host(WebHost.Documents) + "/complex/qivwqhdprivacyprotectionguidelines.html";

    public string ShareAboutUrl => Host(WebHost.Documents) + "/complex/gothirdpartyinformationsharinglist.html";

    /// <summary>Where the service's web-site filing is looked up.</summary>
    public string beiAnUrl => ServiceSettings.Inst.IsPractice ? Main + "/complex/filing.html" : Host(WebHost.Filing);

    // Switches and limits

    public bool isShowRedPackt => config.Text("IsShowRedPackt@value") != "0";

    public int JipuSwitch => config.Number("H5ShareControl/JipuSwitch@value");

    /// <summary>Moves before the AI referee may be asked.</summary>
    public int AIJudgeRoundLimit(int boardSize) =>
        config.Number($"GameUrl/AIJudge{(boardSize is 9 or 11 or 13 ? boardSize : 19)}LuRoundLimit@vlaue");

    public int Grade_ShowCorner => config.Number("NewPlayer/Grade_ShowCorner@value");

    public int Grade_ShowJinNang => config.Number("NewPlayer/Grade_ShowJinNang@value");

    public int ShowStylePercent => config.Number("NewPlayer/ShowStylePercent@value");

    /// <summary>Guessing is open for this version and kind of client.</summary>
    public bool isGuessEnabled => config.All("GuessSwitch", "IsGuessingOpen").Any(open =>
        string.CompareOrdinal(UtilityTools.CurVersion, (string?)open.Attribute("version") ?? "") >= 0
        && (string?)open.Attribute("ClientType") == CorvinCommon.GetClientType.ToString(CultureInfo.InvariantCulture));

    /// <summary>The live rooms in which guessing is open; none means all of them.</summary>
    public IReadOnlyList<int> IsRoomGuessingOpenList =>
        [.. config.All("GuessSwitch", "IsRoomGuessingOpen").Select(room => Lenient(room, "roomid"))];

    static string Main => Host(WebHost.Main);

    static string Pages => Host(WebHost.Pages);

    static string Host(WebHost host) => ServiceSettings.Inst.Host(host);

    static int Lenient(XElement element, string attribute) => RemoteConfig.Number(element, attribute) ?? 0;
}
