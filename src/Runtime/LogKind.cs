namespace Mochuan.Runtime;

/// <summary>How much a line of the log matters.</summary>
public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}
