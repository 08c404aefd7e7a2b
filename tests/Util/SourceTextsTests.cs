using Mochuan.Texts;

namespace Mochuan.Tests.Util;

public class SourceTextsTests
{
    [Fact]
    public void EveryTextOnScreenHasItsRowInAllLanguages() =>
        Assert.Empty(SourceTexts.Problems(SourceTexts.FindRepository(AppContext.BaseDirectory)));
}
