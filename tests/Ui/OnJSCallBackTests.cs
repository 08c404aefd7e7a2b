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

        // The same while the page is still loading; a detour on the way to it does no harm.
        page.OnPageStarts(OtherOwn);
        page.OnPageStarts(Foreign);
        page.OnPageEnds(OtherOwn, isSuccess: true);
        Assert.False(IsObeyed());
        page.OnPageStarts(Foreign);
        Go(Own, obeyed: false);
        Assert.True(IsObeyed());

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

    [Theory]
    [InlineData("help.html", true)]
    [InlineData("missing.html", false)]
    [InlineData("../help.html", false)]
    [InlineData("/tmp/help.html", false)]
    [InlineData("file:///help.html", false)]
    [InlineData("help.js", false)]
    public void Only_a_plain_name_leads_to_a_packaged_page(string name, bool isThere)
    {
        using var packed = new World(new Folders(world.Folder, world.Folder, file => file.Contains("help") ? new MemoryStream([1]) : null));
        using var scope = packed.Enter();
        string? address = null;
        var unpacking = Unpack();
        Waiting.Until(() => unpacking.IsCompleted, () => packed.Step(), name);
        Assert.Equal(isThere, address is not null && OnJSCallBack.IsOwn(address));
        Assert.Equal(isThere ? 3 : 0, Directory.GetFiles(world.Folder, "help.*", SearchOption.AllDirectories).Length);
        Assert.False(OnJSCallBack.IsOwn(new Uri(Path.Combine(world.Folder, "help.html")).AbsoluteUri));

        async Task Unpack() => address = await PackagedPage.Unpack(name);
    }

    bool IsObeyed()
    {
        var before = closed;
        page.OnJSCall("close");
        return closed > before;
    }
}
