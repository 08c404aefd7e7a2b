/*
 * Answers a URL path with a status, a content type and a body read from disk. Get cleans the path,
 * Resolve walks it down from the root one segment at a time, and the result goes either to Serve
 * for a file or to ListDirectory for a page of links. What is refused, missing or too large ends
 * in the same 404 reply. Errors while reading are not caught here and reach the caller.
 */
using System.Net;

namespace Mochuan.Client.Features.Lad;

/// <summary>The files and folder listings of the capture server. Nothing outside the root is served.</summary>
/// <param name="root">Empty when no folder is served.</param>
public sealed class CaptureFolder(string root)
{
    public const string Html = "text/html; charset=UTF-8";

    const long LargestFile = 16 << 20;

    static readonly (int, string, byte[]) NotFound = (404, Html, "<html><body><h1>404 - Not Found</h1></body></html>"u8.ToArray());

    static readonly Dictionary<string, string> ContentTypes = new(StringComparer.OrdinalIgnoreCase)
    {
        [".html"] = Html,
        [".png"] = "image/png",
        [".jpg"] = "image/jpeg",
        [".txt"] = "text/plain; charset=UTF-8",
        [".sgf"] = "text/plain; charset=UTF-8",
    };

    public (int Status, string ContentType, byte[] Body) Get(string url)
    {
        // Backslashes turn first, so that "\.." is dropped like "/..": "/a/../b" becomes "a/b".
        // One pass can leave a new "..", as "/..../x" gives "../x", which Resolve then refuses.
        var relative = url.Replace('\\', '/').Replace("/..", "", StringComparison.Ordinal).Trim('/');
        if (Resolve(relative) is not { } path)
            return NotFound;
        // The extension alone decides: a folder named "a.b" is looked up as a file and gives 404.
        if (Path.HasExtension(relative))
            return Serve(path);
        var index = Path.Join(path, "index.html");
        // An index.html wins over the listing. A missing folder goes to Serve too, which finds no
        // index.html and answers 404.
        return !Directory.Exists(path) || File.Exists(index) ? Serve(index) : (200, Html, Encoding.UTF8.GetBytes(ListDirectory(path, relative)));
    }

    /// <summary>Null for a path that would leave the root, be it through a link.</summary>
    string? Resolve(string relative)
    {
        if (root == "" || relative.Contains('\0'))
            return null;
        var path = root;
        foreach (var segment in relative.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            path = Path.Join(path, segment);
            if (segment == ".." || new FileInfo(path).LinkTarget is not null)
                return null;
        }
        return path;
    }

    static (int, string, byte[]) Serve(string path) => new FileInfo(path) is { Exists: true, LinkTarget: null, Length: <= LargestFile } file
        ? (200, ContentTypes.GetValueOrDefault(file.Extension, "application/octet-stream"), File.ReadAllBytes(path))
        : NotFound;

    string ListDirectory(string path, string relative)
    {
        string[] up = relative == "" ? [] : ["../"];
        var items = Directory.GetFiles(path).Select(Address).Concat(up).Concat(Directory.GetDirectories(path).Select(Address))
            .Select(WebUtility.HtmlEncode).Select(entry => $"<li><a href=\"{entry}\">{entry}</a></li>");
        return $"<html><head><title>{WebUtility.HtmlEncode(path)}</title></head>"
            + $"<body><h1>{WebUtility.HtmlEncode(relative)}</h1><br/><ul>{string.Concat(items)}</ul></body></html>";

        string Address(string entry) => "/" + Path.GetRelativePath(root, entry).Replace('\\', '/');
    }
}
