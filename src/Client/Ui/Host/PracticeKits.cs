namespace Mochuan.Client.Ui;

/// <summary>
/// Stands in for a phone's pay, face-check and advert kits, and says so.
/// It works with the practice service only: for any other they are not installed, and fail.
/// </summary>
public static class PracticeKits
{
    const string Success = "0", Cancelled = "-2", Failure = "1", FaceCheckFailed = "-1";

    internal static bool AreInstalled => ServiceSettings.Inst.IsPractice;

    internal static object? Pay(string prepayId)
    {
        if (!AreInstalled)
            return Answer(Failure);
        return Open(new PracticeKitView("练习支付", "这是练习服务，不会扣除真实的钱。请选择这次支付的结果。", "支付", async (view, choice) =>
        {
            var result = choice switch
            {
                PracticeKitView.Answer.Succeed => await TellService(view, prepayId),
                PracticeKitView.Answer.Cancel => Cancelled,
                _ => Failure,
            };
            if (result is null)
            {
                view.OfferAgain();
                return;
            }
            view.Close();
            Answer(result);
        }));

        static object? Answer(string result) => DesktopHost.Answer("PLPayCallback", result);
    }

    internal static object? CheckFace(string orderNo)
    {
        if (!AreInstalled || orderNo.Length == 0)
            return Answer(FaceCheckFailed);
        return Open(new PracticeKitView("练习人脸验证", "这是练习服务，不会打开摄像头。请选择这次验证的结果。", "通过", (view, choice) =>
        {
            view.Close();
            Answer(choice == PracticeKitView.Answer.Succeed ? Success : FaceCheckFailed);
        }));

        static object? Answer(string result) => DesktopHost.Answer("AndroidFaceVerifyCallback", result);
    }

    /// <param name="callback">Called when the advert was seen to its end; null for none.</param>
    internal static object? ShowAdvert(string? callback) => !AreInstalled ? null : Open(new PracticeAdvertView(() =>
    {
        if (callback is not null)
            DesktopHost.Answer(callback, Success);
    }));

    /// <summary>Null when no answer came. An order is paid once however often this is told.</summary>
    static async Task<string?> TellService(Component owner, string prepayId)
    {
        var url = ServiceSettings.Inst.Host(WebHost.Main) + PracticeAddress.PayPath;
        var answer = await HttpRequest.Ask(owner, HttpRequest.RequestType.Post, url, new Dictionary<string, object?> { ["prepay_id"] = prepayId }).Quietly();
        return answer.Code switch
        {
            null => null,
            0 => Success,
            _ => Failure,
        };
    }

    static object? Open(FGUIWindowBaseView window)
    {
        AppUIManager.Inst.OpenFGUIByWindow(window);
        return null;
    }
}
