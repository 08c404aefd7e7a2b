using System.IO.Enumeration;
using Avalonia.Controls;
using Avalonia.Layout;
using Mochuan.Client.App;
using Mochuan.Client.Ui;

namespace Mochuan.Gallery;

/// <summary>Everything that the gallery can show: its sheets, the samples with made-up data, and every template as it stands in its file.</summary>
static class Catalogue
{
    static readonly Dictionary<string, Func<Control>> Sheets = new()
    {
        ["parts"] = () => new Parts(),
        ["icons"] = () => Parts.IconSheet(),
        ["boards"] = () => new Boards(),
    };

    /// <summary>Each feature has a class in Samples with a table ByName; no list names these classes.</summary>
    static readonly Dictionary<string, Action> AllSamples = typeof(Catalogue).Assembly.GetTypes()
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .Select(type => type.GetField("ByName")?.GetValue(null))
        .OfType<Dictionary<string, Action>>()
        .SelectMany(samples => samples)
        .ToDictionary();

    public static IEnumerable<string> SampleNames => [.. Sheets.Keys, .. AllSamples.Keys];

    public static IEnumerable<string> Names => [.. SampleNames, .. Templates];

    /// <summary>Compiled, a template is a method of the client that bears its file's name.</summary>
    static IEnumerable<string> Templates => typeof(Template).Assembly.GetType("CompiledAvaloniaXaml.!AvaloniaResources")!.GetMethods()
        .Select(method => method.Name.Split("Build:/Templates/"))
        .Where(name => name.Length == 2)
        .Select(name => name[1].Replace(".axaml", ""))
        .Order(StringComparer.Ordinal);

    /// <summary>The names that fit a pattern, in which * stands for anything.</summary>
    public static IEnumerable<string> Find(string pattern) =>
        Names.Where(name => FileSystemName.MatchesSimpleExpression(pattern.Replace("ui://", ""), name));

    /// <param name="name">One of <see cref="Names"/>.</param>
    /// <param name="pages">For a template: "JudgeCtrl=1" and the like.</param>
    public static void Show(string name, IEnumerable<string> pages)
    {
        if (AllSamples.TryGetValue(name, out var open))
            open();
        else
            AppUIManager.Inst.Stage.Show(Sheets.TryGetValue(name, out var make) ? make() : Load(name, pages), WindowLevel.Scene);
    }

    static Template Load(string name, IEnumerable<string> pages)
    {
        var template = Template.Load(name);
        foreach (var page in pages.Select(text => text.Split('=')))
            template.Pages(page[0]).Page = int.Parse(page[1]);
        if (!name.Contains("Prefab"))
            (template.HorizontalAlignment, template.VerticalAlignment) = (HorizontalAlignment.Center, VerticalAlignment.Center);
        return template;
    }
}
