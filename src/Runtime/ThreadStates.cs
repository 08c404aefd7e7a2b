using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Mochuan.Runtime;

/// <summary>What every thread of the program is waiting for, as far as the system tells. Only Linux does.</summary>
/// <remarks>
/// With the file of symbols, addr2line names the places on the threads' stacks: those in the code of the native program, innermost
/// first. Some may be left over from earlier calls.
/// </remarks>
public static class ThreadStates
{
    const int BytesOfStack = 8192, MostPlaces = 40;

    /// <summary>Whether the program's first thread runs, or would if there were a processor for it, and how many seconds it has had one so far.</summary>
    public static (bool Works, double Worked) First()
    {
        const int state = 0, userTime = 11, systemTime = 12;
        const double ticksASecond = 100;
        if (!OperatingSystem.IsLinux())
            return default;
        var text = File.ReadAllText(FormattableString.Invariant($"/proc/self/task/{Environment.ProcessId}/stat"));
        // Behind the program's name, which may hold anything.
        var fields = text[(text.LastIndexOf(')') + 2)..].Split(' ');
        return (fields[state] == "R", (Ticks(userTime) + Ticks(systemTime)) / ticksASecond);

        long Ticks(int field) => long.Parse(fields[field], CultureInfo.InvariantCulture);
    }

    public static string Describe()
    {
        if (!OperatingSystem.IsLinux())
            return "";
        var (first, last) = FindCode();
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"The program's code lies at {first:x}\n");
        foreach (var thread in Directory.EnumerateDirectories("/proc/self/task"))
            try
            {
                // The system call's number and arguments, then the stack pointer and the place in the code; or only "running".
                var call = Read("syscall").Split(' ');
                text.Append(CultureInfo.InvariantCulture, $"{Path.GetFileName(thread)} {Read("comm")}: {Read("wchan")}, system call {call[0]}");
                if (call.Length > 2)
                    text.AppendJoin("", Places(Parse(call[^2]), first, last));
                text.Append('\n');

                string Read(string file) => File.ReadAllText(Path.Combine(thread, file)).Trim();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The thread has ended, or the system keeps this to itself.
            }
        return text.ToString();
    }

    /// <summary>Where the program's own code lies in memory.</summary>
    static (long First, long Last) FindCode()
    {
        var code = File.ReadLines("/proc/self/maps")
            .FirstOrDefault(line => line.Contains(" r-xp ") && line.EndsWith(Environment.ProcessPath!, StringComparison.Ordinal));
        return code?.Split(' ')[0].Split('-') is [var first, var last] ? (Parse(first), Parse(last)) : default;
    }

    /// <summary>Reads by the system's file of this memory: there a stack that is gone is an error, not a crash.</summary>
    static IEnumerable<string> Places(long stack, long first, long last)
    {
        var bytes = new byte[BytesOfStack];
        using var memory = File.OpenHandle("/proc/self/mem");
        var length = RandomAccess.Read(memory, bytes, stack);
        return Enumerable.Range(0, length / sizeof(long))
            .Select(word => BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(word * sizeof(long))))
            .Where(place => place >= first && place < last)
            .Take(MostPlaces).Select(place => FormattableString.Invariant($" {place:x}"));
    }

    static long Parse(string hexadecimal) => long.Parse(hexadecimal.Replace("0x", ""), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
