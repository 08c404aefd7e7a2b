using Mochuan.Client.App;
using Mochuan.Practice;
using Mochuan.Rules;

namespace Mochuan.Desktop;

/// <summary>What the program was started with.</summary>
/// <param name="Profile">Whose preferences, accounts and caches are used.</param>
/// <param name="Language">The interface language to change to, or null.</param>
/// <param name="Serve">The shared folder to run the practice service for, instead of a window; or null.</param>
/// <param name="Link">An invitation to open, or null.</param>
sealed record Arguments(string Profile, UILanguage? Language, string? Serve, AppLink? Link = null)
{
    public const string DefaultProfile = "default";

    public static readonly string Usage = $"Usage: mochuan [--profile NAME] [--language {string.Join('|', Enum.GetNames<UILanguage>())}] [LINK]";

    /// <summary>Null when they are invalid.</summary>
    public static Arguments? Parse(string[] args)
    {
        var read = new Arguments(DefaultProfile, null, null);
        for (var i = 0; i < args.Length; i++)
        {
            var value = i + 1 < args.Length ? args[i + 1] : null;
            switch (args[i])
            {
                case PracticeLink.ServeArgument when value is not null:
                    read = read with { Serve = value };
                    i++;
                    break;
                case "--profile" when IsName(value):
                    read = read with { Profile = value! };
                    i++;
                    break;
                case "--language" when Enum.TryParse<UILanguage>(value, ignoreCase: true, out var language) && Enum.IsDefined(language):
                    read = read with { Language = language };
                    i++;
                    break;
                case var text when AppLink.Find(text) is { } link:
                    read = read with { Link = link };
                    break;
                default:
                    return null;
            }
        }
        return read;
    }

    /// <summary>A profile's name becomes a folder's name.</summary>
    static bool IsName(string? text) => text is { Length: > 0 and <= 40 } && text.All(c => char.IsLetterOrDigit(c) || c is '-' or '_');
}
