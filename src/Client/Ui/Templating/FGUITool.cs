namespace Mochuan.Client.Ui;

/// <summary>Small things done to a template's child by its name. A child that is missing is logged, and the caller goes on.</summary>
public static partial class FGUITool
{
    /// <summary>Shown again, the child follows the template's pages as before: a value set in code would beat them for good.</summary>
    public static void SetGObjectVisble(this Template template, string name, bool isVisible)
    {
        var child = template.Child<Control>(name);
        if (isVisible)
            child.ClearValue(Visual.IsVisibleProperty);
        else
            child.IsVisible = false;
    }

    /// <summary>Shows the text as it is: a name, a figure, or words that are translated already. Some translations end in a blank that only tells them apart.</summary>
    public static void Say(this Template template, string name, string? text) => template.Child<TextBlock>(name).Text = text?.TrimEnd();

    /// <summary>Draws the eye to a border, by stamping it like a seal.</summary>
    public static void Stamp(this Template template, string name)
    {
        var classes = template.Child<Border>(name).Classes;
        classes.Remove("stamped");
        classes.Add("stamped");
    }
}
