using Mochuan.Runtime;

namespace Mochuan.Tests.Runtime;

public sealed class ContextTests
{
    enum Request { Bets = 1201 }

    enum Reply { Bets = 1201 }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void A_command_runs_for_its_own_event_and_not_for_an_equal_number(bool once, int runs)
    {
        var (context, commands) = (new Context(), new HashSet<ICommand>());
        context.Bind<Enlist>(Reply.Bets, once);

        context.Dispatch(Request.Bets, commands);
        Assert.Empty(commands);

        context.Dispatch(Reply.Bets, commands);
        context.Dispatch(Reply.Bets, commands);
        Assert.Equal(runs, commands.Count);
    }

    sealed class Enlist : ICommand
    {
        public void Execute(object? data) => ((HashSet<ICommand>)data!).Add(this);
    }
}
