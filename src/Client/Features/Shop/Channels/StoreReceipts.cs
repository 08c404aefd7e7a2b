namespace Mochuan.Client.Features.Shop;

/// <summary>Brings the receipts of app stores to the server. Each is kept on this device until the server has accepted it.</summary>
public sealed class StoreReceipts : SessionSingleton<StoreReceipts>
{
    public const string AppStorePath = "/shop/M_IosPayReceiptValidation", GooglePath = "/shop/M_GoogleBillValidation";

    const int Retries = 5;
    const double RetryDelay = 1, SecondsToAnswer = 2;

    /// <summary>Each is the path, a blank and the body.</summary>
    public IReadOnlyList<string> Kept
    {
        get => World.Preferences.GetText(Key).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        private set => World.Preferences.SetText(Key, string.Join('\n', value));
    }

    static string Key => $"LocalReceipt{UserInfoData.Inst.Self.uid}";

    /// <summary>The reply's text; null when none came.</summary>
    internal static async Task<string?> Post(string url, string json)
    {
        using var body = new StringContent(json, Encoding.UTF8, "application/json");
        var reply = await WebClient.Inst.Send(HttpMethod.Post, url, body, TimeSpan.FromSeconds(SecondsToAnswer));
        return reply.IsSuccess ? reply.Text : null;
    }

    internal void Upload(string path, Dictionary<string, object?> fields)
    {
        fields["uid"] = $"{UserInfoData.Inst.Self.uid}";
        fields["version"] = UtilityTools.CurVersion;
        var receipt = $"{path} {WireText.Json(fields)}";
        Kept = [.. Kept, receipt];
        StartSendRequestWithRetry(receipt, Retries, isNew: true);
    }

    public void UploadKept()
    {
        foreach (var receipt in Kept)
            StartSendRequestWithRetry(receipt, Retries, isNew: false);
    }

    async void StartSendRequestWithRetry(string receipt, int retriesRemaining, bool isNew)
    {
        if (receipt.Split(' ', 2) is not [(AppStorePath or GooglePath) and var path, var body])
            return;
        var reply = JsonFields.ReadJson(await Post(ServiceSettings.Inst.Host(WebHost.Main) + path, body).For(this));
        switch (reply.GetJsonResult())
        {
            case 0:
                Kept = [.. Kept.Where(kept => kept != receipt)];
                break;
            case null when retriesRemaining > 0:
                Delay(RetryDelay, () => StartSendRequestWithRetry(receipt, retriesRemaining - 1, isNew));
                break;
            case null:
                Log.Error("Request failed after multiple retries.");
                break;
            case var result when isNew:
                PayShopController.Inst.HidePage();
                ShopAlert.Note(StringHelper.Either(reply.GetJsonString("result_desc"), StrUtil.GetStr("操作异常，错误码：{0}", result)));
                break;
        }
    }
}
