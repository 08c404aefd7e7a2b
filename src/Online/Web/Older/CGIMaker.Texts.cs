namespace Mochuan.Online.Web;

/// <summary>The older forms of addresses, byte arrays, avatars and invitations.</summary>
public static partial class CGIMaker
{
    /// <summary>Higher numbers are those of pictures that players have sent.</summary>
    const int LastBuiltInFace = 10000;

    const int JsonBytesLength = 30, ColonInviteVersion = 1, LastOldFace = 100;

    /// <summary>Keys and values go in unescaped.</summary>
    public static string urlMake(string host, params (string Key, object Value)[] fields) =>
        fields.Length == 0 ? host : $"{host}?{string.Join('&', fields.Select(field => FormattableString.Invariant($"{field.Key}={field.Value}")))}";

    public static string ChessBookToBase64StringForUrl(byte[] bytes) => Convert.ToBase64String(bytes).Replace("+", "%2B");

    /// <summary>The bytes 1 and 2 become {"0":"1","1":"2"}.</summary>
    public static string GetObjectByBytes(byte[] bytes) =>
        WireText.Json(bytes.Index().ToDictionary(entry => $"{entry.Index}", object? (entry) => $"{entry.Item}"));

    /// <summary>Reads so many bytes back; zeros fill the array up to 30.</summary>
    public static byte[] GetJsonBytes(string text, int len)
    {
        var json = JsonFields.ReadJson(text);
        return [.. Enumerable.Range(0, JsonBytesLength).Select(index => index < len ? json.GetJsonByte($"{index}") : default)];
    }

    /// <summary>A player who has chosen no picture has that of the outside account, at the given address.</summary>
    public static string GetHeadUrl(int faceid, long id, string url) => faceid switch
    {
        > LastOldFace => UserInfoHelp.GetUserAvatarUrl(id, ProfileTerms.OwnPicture, $"{faceid}"),
        <= 1 when url.Length > 0 => url,
        _ => UserInfoHelp.GetUserAvatarUrl(id, faceid, ""),
    };

    public static string AvatarTransfer(int avatar, long id, string avatarMd5) =>
        UserInfoHelp.GetUserAvatarUrl(id, Math.Max(avatar, ProfileTerms.OwnPicture), avatarMd5);

    /// <summary>An invitation as fields between colons.</summary>
    public static string GetInviteCgiMake(int boardsize, ulong showid, int showtype, string nickname, string typedesc, byte[]? dateId)
    {
        var date = dateId is null ? "" : ToBase64StringForUrl(dateId) + ":";
        return FormattableString.Invariant($"{ColonInviteVersion}:{boardsize}:{showid}:{showtype}:{nickname}:{date}{typedesc}");
    }

    /// <summary>Reads an invitation of any version; null for anything else.</summary>
    public static MsgCGIInvite? PaserInviteCgi(string str)
    {
        var text = Uri.UnescapeDataString(str);
        return ReadInvite(text, InviteToGame) ?? ReadInvite(text, "3000:") ?? ReadColonInvite(text.Split(':'));
    }

    /// <summary>The invitation in a push message.</summary>
    public static MsgCGIInvite? PaserKoriPushMsg(string str) => PaserInviteCgi(JsonFields.ReadJson(str).GetJsonString("roomcfg"));

    /// <summary>The sixth field is the date id as this client writes it, or the inviter's grade.</summary>
    static MsgCGIInvite? ReadColonInvite(string[] fields)
    {
        if (fields.Length < 6 || Numbers.Read<int>(fields[0]) is not { } version || Numbers.Read<int>(fields[1]) is not { } size
            || Numbers.Read<ulong>(fields[2]) is not { } id || Numbers.Read<int>(fields[3]) is not { } type)
            return null;
        var isCurrent = version == ColonInviteVersion;
        var date = isCurrent && fields.Length > 6 ? FromUrlToBase64String(fields[5]) : "";
        return new()
        {
            version = version,
            BoardSize = size,
            showid = id,
            showtype = type,
            nickname = fields[4],
            grade = Numbers.Read<int>(fields[5]) ?? 0,
            dateid = System.Buffers.Text.Base64.IsValid(date) ? Convert.FromBase64String(date) : [],
            typedesc = isCurrent ? fields[^1] : " ",
        };
    }

    /// <summary>The address of an avatar that older messages name by one number.</summary>
    public static string AvatarTransfer(uint id, int faceid) =>
        UserInfoHelp.GetUserAvatarUrl(id, faceid > LastBuiltInFace ? ProfileTerms.OwnPicture : faceid, faceid.ToString(CultureInfo.InvariantCulture));
}
