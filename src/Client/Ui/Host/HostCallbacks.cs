namespace Mochuan.Client.Ui;

/// <summary>Where the host's answers come in: the name of a method and one text.</summary>
public static class HostCallbacks
{
    static readonly FrozenDictionary<string, Action<string>> ByName = new Dictionary<string, Action<string>>
    {
        ["PLLoginCallback"] = LoginCallback.PLLoginCallback,
        ["PLGetOpenIdCallback"] = LoginCallback.PLGetOpenIdCallback,
        ["YPLoginCallback"] = LoginCallback.YPLoginCallback,
        ["GoogleLoginCallback"] = LoginCallback.GoogleLoginCallback,
        ["KakaoLoginCallback"] = LoginCallback.KakaoLoginCallback,
        ["LineLoginCallback"] = LoginCallback.LineLoginCallback,
        ["OnAppleAuthorization"] = answer => AppleLoginService.Inst.OnAppleAuthorization(answer),
        ["AndroidAPPWakeUpCallback"] = WakeUp,
        ["LaunchFromPLReq"] = request => WakeUp(JsonFields.ReadJson(request).GetJsonString(AppLink.GameData)),
        ["LaunchFromYPCallBack"] = query => WakeUp(query.Split($"{AppLink.GameData}=", 2) is [_, var rest] ? rest.Split("&lunmar_com_sid")[0] : ""),
        ["IAPStorefrontCallback"] = LoginCallback.IAPStorefrontCallback,
        ["AndroidForLog"] = LoginCallback.AndroidForLog,
        ["YPShareCallback"] = code => Log.Info($"A share to YP ended with {code}"),
        ["PLShareCallback"] = code => Log.Info($"A share to Parlo ended with {code}"),
        ["AndroidFaceVerifyCallback"] = code => Msgs.Inst.Fire(eEventType.IDENTITY_SDK_VERIFY_RESULT, code),
        ["OnRequestPermissionsResult"] = decision => Msgs.Inst.Fire(eEventType.RequestPermissionsResult, decision),
        ["OnReviewRequested"] = error => GoogleInAppReview.Inst.OnReviewRequested(error),
        ["OnReviewLaunched"] = error => GoogleInAppReview.Inst.OnReviewLaunched(error),
        ["OnImagePicked"] = ImagePicker.OnImagePicked,
        ["OnImagePickCancel"] = _ => ImagePicker.OnImagePickCancel(),
    }.ToFrozenDictionary();

    /// <summary>The text is never logged: it may hold tokens.</summary>
    public static void Receive(string method, string payload)
    {
        if ((ByName.GetValueOrDefault(method) ?? FeatureTable.Inst.ReceiverOf(method)) is { } receive)
            receive(payload);
        else
            Log.Info($"The host called {method}, for which nobody waits");
    }

    static void WakeUp(string invitation)
    {
        if (invitation.Length > 0)
            OpenedLinks.Inst.Open(AppLink.Carrying(invitation));
    }
}
