using Avalonia;
using Avalonia.Controls;

namespace Mochuan.Client.Ui;

/// <summary>A named switch of a template. The page shown is a style class: page 1 of "JudgeCtrl" is the class "JudgeCtrl-1".</summary>
public sealed class Pages(StyledElement owner, string name)
{
    string? shown = owner.Classes.FirstOrDefault(c => c.StartsWith(name + "-", StringComparison.Ordinal));

    public int Page
    {
        get => shown == null ? 0 : int.Parse(shown.AsSpan(name.Length + 1));
        set
        {
            var next = $"{name}-{value}";
            if (next == shown)
                return;
            if (shown != null)
                owner.Classes.Remove(shown);
            owner.Classes.Add(shown = next);
        }
    }
}
