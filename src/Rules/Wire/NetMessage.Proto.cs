using System.Diagnostics.CodeAnalysis;

namespace Mochuan.Rules;

public sealed partial class NetMessage
{
    const string TrimmingJustification = "The serializers that the build writes name every member themselves.";

    [UnconditionalSuppressMessage("Trimming", "IL2091", Justification = TrimmingJustification)]
    public static byte[] EncodeProto<T>(T message) where T : class, IExtensible
    {
        Wire.Demand<T>();
        var bytes = new MemoryStream();
        Wire.Instance.Serialize(bytes, message);
        return bytes.ToArray();
    }

    /// <summary>The message, or null when the bytes cannot be read. No bytes at all are a message without any field.</summary>
    [UnconditionalSuppressMessage("Trimming", "IL2091", Justification = TrimmingJustification)]
    public static T? DecodeProto<T>(ReadOnlySpan<byte> bytes) where T : class, IExtensible
    {
        Wire.Demand<T>();
        try
        {
            return Wire.Instance.Deserialize<T>(bytes);
        }
        catch (Exception error)
        {
            Log.Error($"DecodeProto error: {typeof(T)}: {error.Message}");
            return null;
        }
    }
}
