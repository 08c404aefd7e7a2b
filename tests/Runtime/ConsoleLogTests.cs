using System.Text;

namespace Mochuan.Tests.Runtime;

public sealed class ConsoleLogTests
{
    [Fact]
    public void An_error_can_still_be_logged_when_the_terminal_has_closed()
    {
        var terminal = Console.Error;
        Console.SetError(new ClosedTerminal());
        try
        {
            ConsoleLog.Write(LogKind.Error, "Nobody reads this");
        }
        finally
        {
            Console.SetError(terminal);
        }
    }

    sealed class ClosedTerminal : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
