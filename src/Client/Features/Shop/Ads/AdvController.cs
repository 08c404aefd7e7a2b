using proto.adwatch;
using AdScene = proto.adwatch.SceneType;

namespace Mochuan.Client.Features.Shop;

/// <summary>Adverts that are watched for a reward. The server grants it; a screen offers one with an <see cref="AdOffer"/>.</summary>
public sealed class AdvController : SessionSingleton<AdvController>
{
    static readonly string[] ReportPaths = ["/adwatch/AdWatchReport", "/adwatch/AdWatchPopupReport", "/adwatch/AdWatchClickReport"];

    /// <summary>The video of <see cref="currentSceneType"/> was watched to its end.</summary>
    public event Action? OnAdvertiseResultAction;

    /// <summary>The reward of a scene was granted, with the server's words for it.</summary>
    public event Action<AdScene, string>? OnAdvertiseAwardAction;

    /// <summary>Where this is false, screens hide their offers.</summary>
    public static bool IsAvailable => !UtilityTools.IsGooglePlayChannel && NativeUtilsWrapper.HasAdverts;

    public AdScene currentSceneType { get; private set; }

    /// <summary>Milliseconds from the start to its advert, as the host has told them.</summary>
    public string fromOpenToShowAdCostTime { get; set; } = "0";

    /// <summary>Offers the answer to a problem.</summary>
    /// <param name="price">In coins; 0 where the server sells no answers.</param>
    public void SeeAnswerResult(int price, Action buy, Action share) => AppUIManager.Inst.OpenFGUIByWindow(new AnswerAdvView(price, buy, share));

    /// <summary>Offers more attempts at the challenge.</summary>
    public void LadChallenge(int? attempts) => AppUIManager.Inst.OpenFGUIByWindow(new LadChallengeAdvView(attempts));

    /// <summary>Offers coins to the winner of a fly-cutter game.</summary>
    public void MoneyChangeNotify(long adwatch_flycutter_winner_money)
    {
        if (IsAvailable)
            AppUIManager.Inst.OpenFGUIByWindow(new SpecialView(adwatch_flycutter_winner_money));
    }

    /// <summary>Offers to take a lost game off the record.</summary>
    public void AdWatchClearLoseRecordNotify(AdScene type)
    {
        if (IsAvailable)
            AppUIManager.Inst.OpenFGUIByWindow(new ClearAchieView(type));
    }

    /// <summary>Asks what a scene's reward is.</summary>
    public Question<FetchAdwatchAwardResponse> OnFetchAdwatchAwardRequest(Component owner, AdScene sceneType) =>
        ChannelMgr.Inst.Ask<FetchAdwatchAwardRequest, FetchAdwatchAwardResponse>(owner, (int)AD_WATCH_MSG_ID.MTID_FETCH_ADWATCH_AWARD,
            new() { uid = UserInfoData.Inst.Self.uid, scene = (int)sceneType }, ServerType.SVR_TYPE_ADWATCH_SVR);

    public void LoadAdvertise(AdScene sceneType)
    {
        if (!IsAvailable)
        {
            Tips.Show(StrUtil.GetStr("当前版本暂未支持看广告领取奖励"));
            return;
        }
        currentSceneType = sceneType;
        if (sceneType == AdScene.ST_UNKOWN || !Enum.IsDefined(sceneType))
        {
            Log.Error("adwatch sceneType unhandle!");
            sceneType = AdScene.ST_AD_WATCH_ORLEN_TASK;
        }
        NativeUtilsWrapper.ShowRewardVideoAD(ServiceSettings.Inst.Key($"advertPosition{(int)sceneType}"));
    }

    /// <param name="time">When the advert ended, by which the server knows a repeated report again; now if not given.</param>
    public async void AdWatchRequest(AdwatchRequestType type, AdScene sceneType, long? time = null)
    {
        time ??= UtilityTools.GetTimeStamp();
        var (uid, scene) = (UserInfoData.Inst.Self.uid, (int)sceneType);
        var url = ServiceSettings.Inst.Host(WebHost.Main) + ReportPaths[(int)type];
        var answer = await HttpRequest.Ask(this, HttpRequest.RequestType.Get, url, new Dictionary<string, object?>
        {
            ["uid"] = uid,
            ["scene"] = scene,
            ["time_s"] = time,
            ["token"] = UtilityTools.MD5_32($"{uid}{scene}{time}{ServiceSettings.Inst.Key("advertReports")}"),
        }).Quietly();
        if (type != AdwatchRequestType.AdWatchReportRequest)
            return;
        var reply = JsonFields.ReadJson(answer.Reply ?? answer.Refusal);
        var words = reply.GetJsonString("result_desc");
        if (answer.Reply is not null)
            OnAdvertiseAwardAction?.Invoke((AdScene)reply.GetJsonInt("scene"), words);
        else
            Tips.Show(answer.IsSilent ? Tips.NoAnswer : StringHelper.Either(words, StrUtil.GetStr("错误码:{0}", answer.Code)));
    }

    internal void AdvertiseResult() => OnAdvertiseResultAction?.Invoke();
}
