namespace Mochuan.Client.Web;

/// <summary>Pages of the older servers.</summary>
public sealed partial class GameUrlConfigManager
{
    public string FetchUserTopList => Host(WebHost.Accounts) + "/httpRequest/requestTopList2021/userid/";

    public string FirstTimeGuessAwardUrl => config.Url("FirstTimeGuessAwardUrl_s@value");

    public string ChinaPosJudgeUrl => Host(WebHost.Judge) + "/judge/ChinaPosJudge";

    public string kataGoPosJudgeUrl => Host(WebHost.Judge) + "/judge/SmallBoardPosJudge";

    public string PhotoRecognitionUrl => config.Url("PhotoRecognitionUrl_s@url");
}
