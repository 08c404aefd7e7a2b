namespace Mochuan.Client.Features.Chat;

/// <summary>The emoji of the chat. In a text each is a slash and its name, in any language of the client: "/微笑" or "/smile".</summary>
/// <remarks>Members have a gilded set, whose codes have a double quote after the slash.</remarks>
public sealed class ChatCSVData : SessionSingleton<ChatCSVData>
{
    static readonly (string Code, string Picture)[] Table =
    [
        ("/微笑", "smile"), ("/大笑", "laugh"), ("/得意", "smug"), ("/害羞", "shy"),
        ("/吃惊", "shock"), ("/流汗", "sweat"), ("/大哭", "cry"), ("/不服", "angry"),
        ("/长考", "think"), ("/头晕", "dizzy"), ("/犯困", "sleep"), ("/无语", "speechless"),
        ("/抱拳", "salute"), ("/点赞", "thumb"), ("/妙手", "brilliant"), ("/疑问手", "doubt"),
        ("/打劫", "ko"), ("/读秒", "hourglass"), ("/认输", "flag"), ("/夺冠", "trophy"),
        ("/折扇", "fan"), ("/喝茶", "tea"), ("/莲花", "flower"), ("/晚安", "night"),
    ];

    readonly Dictionary<string, string> pictures = new(StringComparer.Ordinal);
    Regex codes = null!;

    /// <summary>In the order of the panel, with the codes that the user reads.</summary>
    public static IEnumerable<(string Code, string Address)> Emoji(bool isMember) =>
        Table.Select(emoji => Of(StrUtil.GetStr(emoji.Code), emoji.Picture, isMember));

    /// <summary>Puts the pictures into a text whose own brackets are escaped.</summary>
    public string Draw(string escaped) => codes.Replace(escaped, code => $"[img]{pictures[code.Value]}[/img]");

    protected override void OnCreated() => ReadChatCSV();

    /// <summary>The codes of all languages are known: players write in their own.</summary>
    void ReadChatCSV()
    {
        var texts = World.Current.Single<TranslationTable>();
        foreach (var (code, picture) in Table)
            foreach (var language in Enum.GetValues<UILanguage>())
            {
                Add(Of(texts.FindFromDic(code, language), picture, isMember: false));
                Add(Of(texts.FindFromDic(code, language), picture, isMember: true));
            }
        codes = new Regex(string.Join('|', pictures.Keys.OrderByDescending(code => code.Length).Select(Regex.Escape)));

        void Add((string Code, string Address) emoji) => pictures[emoji.Code] = emoji.Address;
    }

    static (string Code, string Address) Of(string code, string picture, bool isMember) =>
        isMember ? (code.Insert(1, "\""), "ui://MemberEmoji/" + picture) : (code, "ui://Chat/emoji-" + picture);
}
