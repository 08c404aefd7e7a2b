namespace Mochuan.Online.Net;

/// <summary>What became of a request: the service has done what was asked, it has refused, or nothing came back.</summary>
public readonly record struct Answer<T> where T : class
{
    readonly T? any;

    /// <param name="any">What came back, if anything did.</param>
    /// <param name="code">0 when the service has done what was asked.</param>
    public Answer(T? any, int code) => (this.any, Code) = (any, any is null ? null : code);

    /// <summary>The reply of a service that has done what was asked.</summary>
    public T? Reply => Code == 0 ? any : null;

    /// <summary>The reply of one that refuses, for its words and figures.</summary>
    public T? Refusal => Code == 0 ? null : any;

    /// <summary>0 when it is done, null when nothing came back, otherwise why it was refused.</summary>
    public int? Code { get; }

    public bool IsSilent => Code is null;
}
