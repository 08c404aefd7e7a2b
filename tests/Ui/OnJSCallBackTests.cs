using Mochuan.Client.App;
using Mochuan.Client.Ui;

namespace Mochuan.Tests.Ui;

public sealed class OnJSCallBackTests : IDisposable
{
    const string Own = "https://go.example/1", OtherOwn = "https://pages.example/2", Foreign = "https://else.example/";

    readonly TestWorld world = new();
    readonly OnJSCallBack page = new();
    int closed;

    public OnJSCallBackTests()
    {
        File.WriteAllText(Path.Combine(world.Folder, "settings.json"), """{ "servers": { "main": "https://go.example", "pages": "https://pages.example" } }""");
        Msgs.Inst.Reg(eEventType.CLOSE_WEB_VIEW, _ => closed++);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("close", true)]
    [InlineData("""  { "action": "close" }""", true)]
    [InlineData("""{ "action": "Close" }""", false)]
    [InlineData("""{ "action": "open", "param": "close" }""", false)]
    [InlineData("{ close", false)]
    [InlineData("", false)]
    public void A_page_closes_its_panel_in_both_languages(string message, bool closes)
    {
        page.OnPageStarts(Own);
        page.OnPageEnds(Own, isSuccess: true);
        page.OnJSCall(message);
        Assert.Equal(closes ? 1 : 0, closed);
    }

    [Fact]
    public void Nobody_else_is_obeyed_not_even_on_the_way_to_or_from_an_own_page()
    {
        Go(Own, obeyed: true);
        Go(OtherOwn, obeyed: true);
        Go(Foreign, obeyed: false);
        Go(Own, obeyed: false);
        Assert.True(IsObeyed());

        // A frame of somebody else inside an own page.
        page.OnPageStarts(Foreign);
        Assert.False(IsObeyed());

        Go(Foreign, obeyed: false);
        page.OnPageStarts(Own);
        page.OnPageEnds(Own, isSuccess: false);
        Assert.False(IsObeyed());

        void Go(string address, bool obeyed)
        {
            page.OnPageStarts(address);
            Assert.Equal(obeyed, IsObeyed());
            page.OnPageEnds(address, isSuccess: true);
        }
    }

    bool IsObeyed()
    {
        var before = closed;
        page.OnJSCall("close");
        return closed > before;
    }
}
