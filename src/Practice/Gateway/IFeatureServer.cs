namespace Mochuan.Practice.Gateway;

/// <summary>One of the services behind the gateway, reached by its server type.</summary>
public interface IFeatureServer
{
    int ServerType { get; }

    /// <summary>Gets each message that a signed-in client sends to this service, in order, on the practice service's thread.</summary>
    /// <remarks>
    /// The answer goes back with <see cref="Session.Send"/> under the same message id. What is unknown gets no answer:
    /// clients take an empty one for a success.
    /// </remarks>
    void Receive(Session from, int messageId, ReadOnlyMemory<byte> body);
}
