namespace Mochuan.Online;

/// <summary>A player as the mobile lobby describes one. Its texts lie in buffers of a fixed size.</summary>
public sealed record T2UMsgPersonInfo
{
    /// <summary>Without the size of the picture, with which the address ends.</summary>
    public byte[] headUrl { get; init; } = [];

    public int faceId { get; init; }

    public byte[] nickName { get; init; } = [];

    public byte[] signature { get; init; } = [];

    public byte gender { get; init; }

    public long beanNum { get; init; }

    public int grade { get; init; }

    public int reputation { get; init; }

    public int win { get; init; }

    public int lose { get; init; }

    public short[] condition { get; init; } = [];

    public short recentNum { get; init; }

    public byte[] recent { get; init; } = [];

    public byte selected { get; init; }

    public byte guide { get; init; }

    public int relationId { get; init; }
}
