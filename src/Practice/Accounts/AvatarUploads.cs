using Mochuan.Drawing;
using SkiaSharp;

namespace Mochuan.Practice.Accounts;

/// <summary>The pictures that members send as their avatars. Only what has been decoded and drawn anew is stored.</summary>
sealed class AvatarUploads(PracticeContext practice)
{
    const int WrongToken = 130026, TooBig = 130027, NotAllowed = 130029, MembersOnly = 130030;
    const int MostBytes = 2 << 20, LongestSide = 2048, StoredSide = 256;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("avatars", "CREATE TABLE avatars (uid INTEGER PRIMARY KEY, picture BLOB)");
        var uploads = new AvatarUploads(practice);
        practice.Web.Add("/cgi/UploadUserAvatar", call => new JsonObject { ["result"] = uploads.Take(call) });
        practice.Web.AddFile("/avatar/*", "image/jpeg", uploads.Picture);
    }

    int Take(WebCall call)
    {
        if (practice.Web.UserOf(call) is not { } user)
            return WrongToken;
        if (practice.Memberships.MemberType(user.Uid) == MemberTier.None)
            return MembersOnly;
        var sent = call.File("avatar_image") ?? [];
        using var codec = SKCodec.Create(new MemoryStream(sent));
        if (sent.Length > MostBytes || codec?.Info is { Width: > LongestSide } or { Height: > LongestSide })
            return TooBig;
        using var decoded = codec is null ? null : SKBitmap.Decode(codec);
        using var scaled = decoded is null ? null : TextureUtility.ScaleBilinear(decoded, StoredSide, StoredSide);
        if (scaled is null)
            return NotAllowed;
        practice.Database.Run($"INSERT OR REPLACE INTO avatars VALUES ({user.Uid}, {TextureUtility.EncodeJpg(scaled)})");
        practice.Shop.Belongings.TakeOffAvatar(user.Uid);
        user.ChosenAvatar = ProfileTerms.OwnPicture;
        user.AvatarVersion++;
        practice.Accounts.Save(user);
        return 0;
    }

    /// <summary>The path is /avatar/uid/version.jpg. The version only keeps clients from showing what they have cached.</summary>
    byte[]? Picture(WebCall call) => long.TryParse(call.Path.Split('/')[2], CultureInfo.InvariantCulture, out var uid)
        ? practice.Database.Query($"SELECT picture FROM avatars WHERE uid = {uid}", row => row.Bytes("picture")).FirstOrDefault()
        : null;
}
