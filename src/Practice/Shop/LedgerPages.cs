namespace Mochuan.Practice.Shop;

/// <summary>Pages that show where a user's coins and diamonds have come from and gone to.</summary>
sealed class LedgerPages(PracticeContext practice)
{
    const int MostLines = 100;

    public static void AddTo(PracticeContext practice)
    {
        var pages = new LedgerPages(practice);
        practice.Web.AddHtml("/mobile/moneybook/uid/*", pages.Coins);
        practice.Web.AddHtml("/getDiamondBill/index.html", pages.Diamonds);
    }

    /// <summary>The path ends in the user, a time and the proof of both.</summary>
    string? Coins(WebCall call) =>
        Path.GetFileName(call.Path).Split(',') is [var uid, var time, var proof] && IsProven(uid, time, proof)
            ? Write(uid, Asset.Coins, "墨币明细", call.Language)
            : null;

    string? Diamonds(WebCall call) => BillUid.Read(call.Text("uid")) is var uid && IsProven(uid, call.Text("time"), call.Text("proof"))
        ? Write(uid, Asset.Diamonds, "消费明细", call.Language)
        : null;

    static bool IsProven(string uid, string time, string proof) => proof == FileMD5Helper.OfText(uid + time + ServiceSettings.Inst.Key("coinLedger"));

    string? Write(string user, Asset asset, string title, UserLanguage language)
    {
        if (!long.TryParse(user, CultureInfo.InvariantCulture, out var uid))
            return null;
        var lines = practice.Wallet.Ledger(uid, asset, MostLines).ConvertAll(entry => string.Create(CultureInfo.InvariantCulture,
            $"{entry.Time:yyyy-MM-dd HH:mm} · {language.Translate(entry.Reason)} · {entry.Amount:+#,0;−#,0}"));
        return new Article(title, "", lines.Count > 0 ? [.. lines] : ["暂无记录"]).Write(language);
    }
}
