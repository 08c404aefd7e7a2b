namespace Mochuan.Runtime;

/// <summary>What happens when the event comes that it is bound to in the <see cref="Context"/>.</summary>
public interface ICommand
{
    void Execute(object? data);
}
