/*
 * Holds one player's side of a game summary, either read from a list row by From or built from a
 * few known fields, with defaults for the rest. Both players of a row lie in one flat JSON object
 * and are told apart by the prefix of their keys. Name and AvatarAddress are worked out at each
 * reading, so a copy with another avatar gives the matching address.
 */
namespace Mochuan.Client.Features.ChessBook;

/// <summary>One side of a record's summary.</summary>
public sealed record ChessBookPlayer(long Uid, int Grade, string Nickname, string Username, int Country)
{
    /// <summary>
    /// Takes the place of an avatar of 0 in From; other numbers, negative ones too, are kept.
    /// </summary>
    const int NoAvatar = -2;

    public int Occupation { get; init; }

    public int Ye6 { get; init; }

    public int Ai { get; init; }

    public int Gender { get; init; }

    public int FlyCutGrade { get; init; }

    public int Avatar { get; init; } = NoAvatar;

    public string AvatarMd5 { get; init; } = "";

    public string Name => UserInfoHelp.GetUserShowName(Country, Nickname, Username);

    public string AvatarAddress => UserInfoHelp.GetUserAvatarUrl(Uid, Avatar, AvatarMd5);

    /// <param name="side">"black" or "white", with which that player's keys begin.</param>
    public static ChessBookPlayer From(JsonElement item, string side) => new(
        item.GetJsonLong(side + "uid"),
        item.GetJsonInt(side + "dan"),
        item.GetJsonString(side + "nick"),
        item.GetJsonString(side + "enname"),
        item.GetJsonInt(side + "country"))
    {
        Occupation = item.GetJsonInt(side + "occ"),
        Ye6 = item.GetJsonInt(side + "_ye6"),
        Ai = item.GetJsonInt(side + "_ai"),
        Gender = item.GetJsonInt(side + "_gender"),
        FlyCutGrade = item.GetJsonInt(side + "_fc_grade"),
        Avatar = item.GetJsonInt(side + "avatar") is not 0 and var avatar ? avatar : NoAvatar,
        AvatarMd5 = item.GetJsonString(side + "avatarmd5"),
    };
}
