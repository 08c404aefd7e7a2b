using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>What is played when a player wins. An address is empty where he has no such video.</summary>
/// <param name="CaptionDelay">Seconds until the result is shown over the videos.</param>
public sealed record EndVideos(string Avatar, string Board, double CaptionDelay, PlayerSide Side)
{
    /// <summary>Null for a player without videos.</summary>
    public static EndVideos? Of(GameUserInfo? player) => player is { avatar_video_url.Length: > 0 } or { avatar_game_over_video_url.Length: > 0 }
        ? new(
            player.avatar_video_url ?? "",
            player.avatar_game_over_video_url ?? "",
            (player.avatar_game_over_text_delay_ms ?? 0) / 1000.0,
            player.uid == UserInfoData.Inst.Self.uid ? PlayerSide.Own : PlayerSide.Opponent)
        : null;
}
