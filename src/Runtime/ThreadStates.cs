using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Mochuan.Runtime;

/// <summary>What every thread of the program is waiting for, as far as the system tells. Only Linux does.</summary>
/// <remarks>
/// The places on a thread's stack are those of the native program, for addr2line and its file of symbols. They may hold
/// some that are left over from earlier calls.
/// </remarks>
public static class ThreadStates
{
    const int BytesOfStack = 8192, MostPlaces = 40;

    public static string Describe()
    {
        if (!OperatingSystem.IsLinux())
            return "";
        var (first, last) = FindProgram();
        var text = new StringBuilder();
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
    static (long First, long Last) FindProgram()
    {
        var parts = File.ReadLines("/proc/self/maps").Where(line => line.EndsWith(Environment.ProcessPath!, StringComparison.Ordinal))
            .Select(line => line.Split(' ')[0].Split('-')).ToList();
        return parts.Count > 0 ? (Parse(parts[0][0]), Parse(parts[^1][1])) : default;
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
            .Take(MostPlaces).Select(place => FormattableString.Invariant($" {place - first:x}"));
    }

    static long Parse(string hexadecimal) => long.Parse(hexadecimal.Replace("0x", ""), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
