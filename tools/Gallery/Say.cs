namespace Mochuan.Gallery;

/// <summary>A word of the gallery's own, which has no row in the client's table: {g:Say 颜色, Colours}.</summary>
public sealed class Say(string chinese, string english)
{
    public static string Of(string chinese, string english) => LanguageLoader.GetDeviceLanguage() == UILanguage.English ? english : chinese;

    public string ProvideValue() => Of(chinese, english);
}
