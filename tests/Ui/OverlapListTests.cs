namespace Mochuan.Tests.Ui;

public sealed class OverlapListTests
{
    [Theory]
    [InlineData(3, "de", "abcde")]
    [InlineData(1, "XY", "aXY")]
    [InlineData(2, "XY", "abXY")]
    [InlineData(0, "X", "Xbc")]
    [InlineData(4, "X", "abc")]
    [InlineData(-1, "X", "abc")]
    public void A_page_lies_over_what_was_there_and_never_leaves_a_gap(int start, string page, string expected)
    {
        using var world = new TestWorld();
        var list = new OverlapList<char>();
        list.AddList([.. "abc"], 0, 9);
        list.AddList([.. page], start, 9);
        Assert.Equal(expected, string.Concat(list.List));
    }
}
