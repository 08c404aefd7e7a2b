using Avalonia.Controls;
using Avalonia.LogicalTree;

namespace Mochuan.Client.App;

/// <summary>Buttons that are there before their features have the class "coming" in their templates: a tap says so.</summary>
public static class ComingFeatures
{
    public static void Announce() => Tips.Show(StrUtil.GetStr("这项功能正在准备中，敬请期待"));

    /// <summary>Runs before any view sees the template, so that a view's OnClick takes the place of the announcement.</summary>
    public static void Bind(Template template)
    {
        foreach (var part in template.Root.GetLogicalDescendants().OfType<Control>())
            if (part.Classes.Contains("coming") && part.Name is { } name && template.Find<Control>(name) == part)
                template.OnClick(name, Announce);
    }
}
