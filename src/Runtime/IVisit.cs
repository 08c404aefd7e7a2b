namespace Mochuan.Runtime;

/// <summary>A cause that lies with the user: what he sees when something is asked for.</summary>
public interface IVisit
{
    /// <inheritdoc cref="World.IsAsked"/>
    bool IsAsked { get; }
}
