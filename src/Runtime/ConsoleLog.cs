namespace Mochuan.Runtime;

/// <summary>The running log of the process. Its one callback gets every line at once, on the thread that wrote it.</summary>
public static class ConsoleLog
{
    /// <summary>The log file. Lines written before it is set go to the console only.</summary>
    public static Action<LogKind, string>? Written { get; set; }

    public static void Write(LogKind kind, string text)
    {
        if (kind != LogKind.Info)
            Print($"{kind}: {text}");
        Written?.Invoke(kind, text);
    }

    /// <summary>For the console alone. The terminal that the program was started from may have closed since.</summary>
    public static void Print(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (IOException)
        {
            // Nobody is reading any more.
        }
    }
}
