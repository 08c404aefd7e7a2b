namespace Mochuan.Online.Web;

/// <summary>What came back. Without a connection the status is 0; that is another failure than an error status.</summary>
public sealed record WebReply(int Status, byte[] Body, string? CharSet)
{
    public bool IsTimeout { get; init; }

    public bool IsConnected => Status != 0;

    public bool IsSuccess => Status is >= 200 and < 400;

    /// <summary>The body as text; empty for a failed request.</summary>
    public string Text
    {
        get
        {
            if (!IsSuccess)
                return "";
            // The reader also drops a byte-order mark, which JSON must not begin with.
            using var reader = new StreamReader(new MemoryStream(Body), EncodingOf(CharSet?.Trim('"') ?? "utf-8"));
            return reader.ReadToEnd();
        }
    }

    static Encoding EncodingOf(string name)
    {
        try
        {
            return CodePagesEncodingProvider.Instance.GetEncoding(name) ?? Encoding.GetEncoding(name);
        }
        catch (Exception error) when (error is ArgumentException or NotSupportedException)
        {
            return Encoding.UTF8;
        }
    }
}
