namespace Mochuan.Runtime;

/// <summary>A component whose operations can be named by a text. It sorts them out itself: a native program cannot look them up.</summary>
public interface ICalledByName
{
    void Call(string operation, object? argument);
}
