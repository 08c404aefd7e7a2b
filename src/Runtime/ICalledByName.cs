namespace Mochuan.Runtime;

/// <summary>A component whose operations can be named by a text. It dispatches them itself: a native program has no reflection.</summary>
public interface ICalledByName
{
    void Call(string operation, object? argument);
}
