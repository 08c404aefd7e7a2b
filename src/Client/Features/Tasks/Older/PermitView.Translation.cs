/*
 * Sends a text to the translator's web address and hands the first translated piece to a callback.
 * Do and Run both lead to TranslateAsync, which returns to its caller at the first wait, so the
 * result comes only through the callback.
 */
namespace Mochuan.Client.Features.Tasks;

public sealed partial class PermitView
{
    const double SecondsToTranslate = 2000;

    /// <summary>Gives the text in another language, or as it is while the service offers no translator.</summary>
    public void Do(string sourceLanguage, string targetLanguage, string text, Action<string> callback) =>
        TranslateAsync(sourceLanguage, targetLanguage, text, callback);

    /// <summary>The same as <see cref="Do"/>.</summary>
    public void Run(string sourceLanguage, string targetLanguage, string text, Action<string> callback) =>
        TranslateAsync(sourceLanguage, targetLanguage, text, callback);

    async void TranslateAsync(string sourceLanguage, string targetLanguage, string text, Action<string> callback)
    {
        // The text travels in the query, and the posted body stays empty.
        var query = WireText.Query(new Dictionary<string, object?>
        {
            ["client"] = "gtx",
            ["sl"] = sourceLanguage,
            ["tl"] = targetLanguage,
            ["dt"] = "t",
            ["q"] = text,
        });
        using var empty = new ByteArrayContent([]) { Headers = { ContentType = new("application/json") } };
        var reply = await WebClient.Inst.Send(
            HttpMethod.Post, $"{GameUrlConfigManager.Inst.TranslatorUrl}/translate_a/single{query}", empty, TimeSpan.FromSeconds(SecondsToTranslate)).For(this);
        // A failed request gives the source text back, so the caller still has something to show.
        if (!reply.IsSuccess)
        {
            callback(text);
            return;
        }
        Log.Debug("Request succeeded: " + reply.Text);
        // The translation lies three arrays deep: [[["Bonjour","Hello"]]] gives "Bonjour". An
        // empty array yields an element of kind Undefined, which fails the pattern instead of
        // throwing.
        if (JsonFields.ReadJsonList(reply.Text) is [{ ValueKind: JsonValueKind.Array } sentences, ..]
            && sentences.EnumerateArray().FirstOrDefault() is { ValueKind: JsonValueKind.Array } first
            && first.EnumerateArray().FirstOrDefault() is { ValueKind: JsonValueKind.String } translation)
            callback(translation.GetString()!);
    }
}
