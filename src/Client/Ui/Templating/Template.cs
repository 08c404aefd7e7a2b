using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Avalonia.Controls.Documents;
using Avalonia.LogicalTree;
using Avalonia.Markup.Xaml;

namespace Mochuan.Client.Ui;

/// <summary>A component loaded by its address: "ui://Package/Item", or a screen's name such as "FGUIPrefabs/GoGameScene".</summary>
public sealed class Template : LatePanel
{
    public static readonly StyledProperty<string> AddressProperty =
        AvaloniaProperty.Register<Template, string>(nameof(Address), "");

    static readonly ConcurrentDictionary<(string Address, string Name), bool> DeclaredSwitches = new();

    readonly Dictionary<string, Action> clicks = new(StringComparer.Ordinal);
    INameScope? names;

    /// <summary>The loaded component itself; its style classes carry the pages.</summary>
    public Control Root { get; private set; } = new();

    /// <summary>What to show here; a template inside another names it in its file.</summary>
    public string Address
    {
        get => GetValue(AddressProperty);
        set => SetValue(AddressProperty, value);
    }

    /// <summary>Styles know it by its own name, not as a panel.</summary>
    protected override Type StyleKeyOverride => typeof(Template);

    public static Template Load(string address) => new() { Address = address };

    /// <summary>The child of this name. One that is missing is a fault; a spare takes its place, so that the view goes on.</summary>
    public T Child<T>(string name) where T : Control, new()
    {
        if (Find<T>(name) is { } child)
            return child;
        World.Fault($"{Address}: no {typeof(T).Name} is named {name}");
        return new T();
    }

    /// <summary>The child of this name, or null where a template may do without it.</summary>
    public T? Find<T>(string name) where T : Control => names?.Find(name) as T;

    /// <summary>The switch of this name, with its numbered pages. One that no style of the template uses is a fault.</summary>
    public Pages Pages(string name)
    {
        if (!DeclaredSwitches.GetOrAdd((Address, name), static (key, root) => Ui.Pages.IsDeclared(root, key.Name), Root))
            World.Fault($"{Address}: no style uses a page of {name}");
        return new(Root, name);
    }

    /// <summary>Runs the action when the child is clicked or tapped, or pressed by key. A border is a ground, which only catches taps.</summary>
    /// <remarks>A later action takes the place of the former one: rows of lists are filled again and again.</remarks>
    public void OnClick(string name, Action action)
    {
        var isKnown = clicks.ContainsKey(name);
        clicks[name] = action;
        if (isKnown)
            return;
        var child = Child<Control>(name);
        if (child is Button button)
            button.Click += (_, _) => clicks[name]();
        else if (child is Border)
            child.Tapped += (_, _) => clicks[name]();
        else
            child.OnPress(() => clicks[name]());
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == AddressProperty)
            Show(Address);
    }

    void Show(string address)
    {
        var path = address.StartsWith("ui://", StringComparison.Ordinal) ? address[5..] : address;
        Root = Components.ByAddress.TryGetValue(address, out var make) ? make() : LoadFile(path);
        Root.Classes.Add(path[(path.LastIndexOf('/') + 1)..]);
        names = NameScope.GetNameScope(Root);
        clicks.Clear();
        Translate(Root);
        Children.Clear();
        Children.Add(Root);
    }

    /// <summary>
    /// Template files are written in Simplified Chinese; their texts are shown in the interface language.
    /// A space at the end only tells a text from the same word with another translation.
    /// </summary>
    public static void Translate(ILogical part)
    {
        switch (part)
        {
            case RichText text:
                text.Markup = StrUtil.GetStr(text.Markup);
                break;
            case TextBlock { Inlines.Count: 0, Text: { Length: > 0 } text } block:
                block.Text = StrUtil.GetStr(text).TrimEnd();
                break;
            case TextBlock { Inlines: { } inlines }:
                foreach (var run in inlines.OfType<Run>())
                    run.Text = StrUtil.GetStr(run.Text ?? "");
                break;
            case TextBox { PlaceholderText: { Length: > 0 } hint } field:
                field.PlaceholderText = StrUtil.GetStr(hint);
                break;
            case ContentControl { Content: string content } control:
                control.Content = StrUtil.GetStr(content).TrimEnd();
                break;
        }
        var besideText = part is TextBox box ? new[] { box.InnerLeftContent, box.InnerRightContent }.OfType<ILogical>() : [];
        foreach (var child in part.LogicalChildren.Concat(besideText).Where(child => child is not Template))
            Translate(child);
    }

    [DynamicDependency("TryLoad", "CompiledAvaloniaXaml.!XamlLoader", "Mochuan.Client")]
    [UnconditionalSuppressMessage("Trimming", "IL2026", Justification = "The loader finds this one method by its name, and it holds every template.")]
    static Control LoadFile(string path) =>
        (Control)AvaloniaXamlLoader.Load(new Uri($"avares://Mochuan.Client/Templates/{path}.axaml"));
}
