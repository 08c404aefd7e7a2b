/*
 * Registers listeners on a fresh Msgs, sends events and compares the order in which the listeners
 * wrote into heard.
 */
namespace Mochuan.Tests.Bus;

public sealed class MsgsTests
{
    readonly Msgs bus = new();
    readonly List<string> heard = [];

    [Fact]
    public void Listeners_may_come_and_go_while_an_event_is_on_its_way()
    {
        const eEventType notice = eEventType.SYSTEM_NOTICE_HALL;
        // Staying is registered twice but heard once. Leaving runs first and changes the list
        // during the call: Removed is no longer reached, while the listener just added still is.
        foreach (var listener in new CallBack[] { Leaving, Staying, Staying, Removed })
            bus.Reg(notice, listener);

        // Two enumerators with one number are one event.
        bus.Fire(eEventType.SYSTEM_NOTICE_LIST_REFRESH);
        Assert.Equal(["leaving", "staying", "added"], heard);

        void Leaving(object[] data)
        {
            heard.Add("leaving");
            bus.UnReg(notice, Leaving);
            bus.UnReg(notice, Removed);
            bus.Reg(notice, _ => heard.Add("added"));
        }

        void Staying(object[] data) => heard.Add("staying");

        void Removed(object[] data) => heard.Add("removed");
    }

    [Fact]
    public void A_typed_event_reaches_only_listeners_of_exactly_its_types()
    {
        bus.Reg(eEventType.ShowPersonInfo, _ => heard.Add("array"));
        bus.Register(WEventType.ShowPersonInfo, () => heard.Add("nothing"));
        bus.Register(WEventType.ShowPersonInfo, (object _) => heard.Add("object"));
        bus.Register(WEventType.ShowPersonInfo, (string _) => heard.Add("text"));
        bus.Register(WEventType.ShowPersonInfo, (string _, long _) => heard.Add("text and long"));

        bus.Send(WEventType.ShowPersonInfo, "7");
        // The int 7 is not widened to long, just as the string above does not reach the object
        // listener. The next call names the event by text and passes 7L, which matches.
        bus.Send(WEventType.ShowPersonInfo, "7", 7);
        bus.Send(nameof(WEventType.ShowPersonInfo), "7", 7L);
        Assert.Equal(["text", "text and long"], heard);
    }
}
