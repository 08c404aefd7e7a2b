namespace Mochuan.Messages;

/// <summary>A reply that says whether the service has done what was asked.</summary>
public interface IReply : ProtoBuf.IExtensible
{
    /// <summary>The code of a reply that ought to have one.</summary>
    const int Missing = -1;

    /// <summary>0 when the service has done it; otherwise why not. A reply without a code comes only when it has.</summary>
    int Code => 0;
}
