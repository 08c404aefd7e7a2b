namespace Mochuan.Client.Ui;

public static partial class FGUITool
{
    /// <summary>Shows the text in the interface language.</summary>
    public static void SetGTextFieldText(this Template template, string name, string text) => template.Say(name, StrUtil.GetStr(text));
}
