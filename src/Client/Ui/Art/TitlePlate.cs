namespace Mochuan.Client.Ui;

/// <summary>The large badges: a player's title or wealth level in words, in the reader's language, behind its small badge.</summary>
public sealed class TitlePlate : IImage
{
    const string Titles = "FGUI/Occ/occ/", MoneyLevels = "FGUI/SameSizeMoneyLevel/qivmoneytitle_";
    const double Height = 32, MarkSize = 24, Inset = 4, Padding = 8, FontSize = 20;

    static readonly Dictionary<string, (string Text, string Badge)> ByCode = new()
    {
        ["01"] = ("世界冠军", "huangguan2"),
        ["02"] = ("国手", "huangguan4"),
        ["03"] = ("女子冠军", "huangguan1"),
        ["04"] = ("全国冠军", "huangguan4"),
        ["05"] = ("职业棋手", "P1"),
        ["06"] = ("女子职业", "p2"),
        ["07"] = ("业余冠军", "huangguan3"),
        ["08"] = ("业余强豪", "a"),
        ["09"] = ("业余6段", "6"),
        ["10"] = ("网管", "sign-seal"),
        ["11"] = ("白金会员", "chat_baijin"),
        ["12"] = ("黄金会员", "chat_huangjin"),
    };

    readonly FormattedText text;
    readonly IImage? badge;
    readonly IBrush ground;

    TitlePlate(string words, IImage? badge, string inkToken, string groundToken)
    {
        var typeface = new Typeface(Token<FontFamily>("sans"));
        text = new FormattedText(words, CultureInfo.InvariantCulture, FlowDirection.LeftToRight, typeface, FontSize, Token<IBrush>(inkToken));
        this.badge = badge;
        ground = Token<IBrush>(groundToken);
    }

    public Size Size => new(TextLeft + text.Width + Padding, Height);

    double TextLeft => badge is null ? Padding : Inset + MarkSize + Padding;

    /// <summary>The address of the title with this two-digit code; empty for no code.</summary>
    public static string Address(string code) => code.Length > 0 ? Titles + code : "";

    /// <summary>The address of a wealth level's title; empty below level 1.</summary>
    public static string MoneyLevelAddress(int level) => level > 0 ? $"{MoneyLevels}{level}" : "";

    /// <summary>Null for any other address.</summary>
    internal static TitlePlate? Find(string address)
    {
        if (address.StartsWith(Titles, StringComparison.Ordinal) && ByCode.TryGetValue(address[Titles.Length..], out var title))
            return new TitlePlate(StrUtil.GetStr(title.Text), Art.Find($"ui://CommonRes/{title.Badge}"), "ink-3", "well");
        return address.StartsWith(MoneyLevels, StringComparison.Ordinal)
            ? new TitlePlate(StrUtil.GetStr("财富{0}级", address[MoneyLevels.Length..]), badge: null, "brass", "brass-wash")
            : null;
    }

    public void Draw(DrawingContext context, Rect sourceRect, Rect destRect)
    {
        using var place = context.PushTransform(Matrix.CreateScale(destRect.Size / Size) * Matrix.CreateTranslation(destRect.Position));
        context.DrawRectangle(ground, null, new RoundedRect(new Rect(Size), Token<CornerRadius>("radius-tag")));
        badge?.Draw(context, new Rect(badge.Size), new Rect(Inset, Inset, MarkSize, MarkSize));
        context.DrawText(text, new Point(TextLeft, (Height - text.Height) / 2));
    }

    static T Token<T>(string name) => Application.Current!.TryGetResource(name, null, out var value) ? (T)value! : throw new KeyNotFoundException(name);
}
