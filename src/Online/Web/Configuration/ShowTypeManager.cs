namespace Mochuan.Online.Web;

/// <summary>What the service changes about the display: avatar addresses, the AI review entry, which live rooms are commented.</summary>
public sealed partial class ShowTypeManager : SingletonBase<ShowTypeManager>
{
    const string Avatars = "PCDefaultHeaderUrl_Png@url";

    readonly RemoteConfig config = RemoteConfig.Inst;

    /// <summary>{0} is the number of a built-in avatar, in two digits. A version in store review keeps to the built-in set.</summary>
    public string PCDefaultHeaderUrl => AppData.Inst.ThisVersionInReview ? config.BuiltInUrl(Avatars) : config.Url(Avatars);

    /// <summary>{0} is the path of an uploaded avatar: the user's id, "/" and the picture's checksum.</summary>
    public string PCCustomHeaderUrl => config.Url("PCCustomHeaderUrl@url");

    /// <summary>A live room whose title holds one of these is a commentary.</summary>
    public IReadOnlyList<string> jieShuoTitles => Texts("Titel", "title");

    /// <summary>So is one in which a player's name holds one of these.</summary>
    public IReadOnlyList<string> jieshuoNames => Texts("Name", "name");

    /// <summary>Unread system messages are counted.</summary>
    public bool ShortMessageShow => config.Text("Kaiguan/shortmessage@isShow") == "0";

    string[] Texts(string element, string attribute) =>
        [.. config.All("JieshuoFang", element).Select(entry => (string?)entry.Attribute(attribute) ?? "").Where(text => text.Length > 0)];
}
