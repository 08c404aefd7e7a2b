namespace Mochuan.Client.Ui;

/// <summary>Pages that come with the client. The engine reads files only, so they are laid out in a folder of their own.</summary>
public static partial class PackagedPage
{
    static string Folder => Path.Combine(World.Current.Folders.Cache, "pages");

    /// <summary>
    /// The address of the page with this file name, beside which lie its picture and its script.
    /// Null for anything but the name of such a page.
    /// </summary>
    public static async Task<string?> Unpack(string name)
    {
        if (!PlainName().IsMatch(name) || !await Copy(name))
            return null;
        await Copy(Path.ChangeExtension(name, ".jpg"));
        await Copy(Path.ChangeExtension(name, ".js"));
        return new Uri(Path.Combine(Folder, name)).AbsoluteUri;
    }

    public static bool IsAt(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && page.IsFile && Path.GetDirectoryName(page.LocalPath) == Folder;

    static Task<bool> Copy(string name) => World.Current.Folders.Unpack(name, Path.Combine(Folder, name));

    [GeneratedRegex(@"\A[\w-]+\.html\z")]
    private static partial Regex PlainName();
}
