namespace Mochuan.Tests.Runtime;

public sealed class StateMachineTests
{
    [Fact]
    public void A_state_that_is_set_again_is_left_and_entered_and_its_time_begins_anew()
    {
        var calls = new List<string>();
        var machine = new StateMachine<string>()
            .Add("connecting", 5, "failed", enter: () => calls.Add("enter"), leave: () => calls.Add("leave"))
            .Add("failed", step: () => calls.Add("step"));

        machine.Set("connecting");
        machine.Step(0);
        machine.Set("connecting");
        machine.Step(4);
        machine.Step(8.9);
        Assert.Equal("connecting", machine.Current);

        machine.Step(9);
        machine.Step(100);
        Assert.Equal("failed", machine.Current);
        Assert.Equal(["enter", "leave", "enter", "leave", "step"], calls);
    }

    [Fact]
    public void A_state_that_a_step_leads_to_does_not_inherit_the_age_of_the_former()
    {
        var machine = new StateMachine<string>();
        var isConnected = false;
        machine.Add("failed").Add("logging in", 5, "failed").Add("connecting", 5, "failed", step: () =>
        {
            if (isConnected)
                machine.Set("logging in");
        });
        machine.Set("connecting");
        machine.Step(0);

        isConnected = true;
        machine.Step(6);
        Assert.Equal("logging in", machine.Current);
    }
}
