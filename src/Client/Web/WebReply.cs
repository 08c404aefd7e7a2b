using System.Text;

namespace Mochuan.Client.Web;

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
            try
            {
                return Encoding.GetEncoding(CharSet?.Trim('"') ?? "utf-8").GetString(Body);
            }
            catch (ArgumentException)
            {
                return Encoding.UTF8.GetString(Body);
            }
        }
    }
}
