using System.Text.RegularExpressions;
using System.Xml.Linq;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Mochuan.Client.Ui;
using Mochuan.Texts;

namespace Mochuan.Tests.Ui;

public sealed partial class SelectorTests
{
    static readonly string Templates = Path.Combine(SourceTexts.FindRepository(AppContext.BaseDirectory), "src", "Client", "Templates");

    /// <summary>Without a type, the toolkit watches the classes of everything around each part that the selector may mean: thousands of objects a screen.</summary>
    [Fact]
    public void A_selector_by_class_begins_with_a_type() => Assert.Empty(
        from file in Directory.EnumerateFiles(Templates, "*.axaml", SearchOption.AllDirectories)
        from selector in XElement.Load(file).Descendants().Attributes("Selector")
        where selector.Value.Split(',').Any(part => part.TrimStart().StartsWith('.'))
        select $"{Path.GetFileName(file)}: {selector.Value}");

    /// <summary>A selector goes by the type that a control is styled as: to it a FitText is a TextBlock, and "FitText#name" matches nothing.</summary>
    [AvaloniaFact]
    public void A_selector_names_the_type_that_its_part_is_styled_as()
    {
        Assert.Empty(
            from file in Directory.EnumerateFiles(Templates, "*.axaml", SearchOption.AllDirectories)
            let source = XElement.Load(file)
            where source.Name.LocalName is not ("Styles" or "ResourceDictionary")
            let template = Template.Load(Path.ChangeExtension(Path.GetRelativePath(Templates, file), null).Replace('\\', '/'))
            from selector in source.Descendants().Attributes("Selector")
            from named in TypeAndName().Matches(selector.Value)
            where template.Find<Control>(named.Groups["name"].Value) is { } part && part.StyleKey.Name != named.Groups["type"].Value
            select $"{template.Address}: {named.Value}");
    }

    [GeneratedRegex(@"(?<![\w.:-])(?<type>\w+)(\.[\w-]+)*#(?<name>\w+)")]
    private static partial Regex TypeAndName();
}
