using proto.error;
using proto.magic_emoji;

namespace Mochuan.Practice.Game;

/// <summary>The emoji that players throw at each other. The greeting is free; of each other one, members get some a day.</summary>
sealed class MagicEmojiServer(PracticeContext practice)
{
    public const int FreeForGold = 3, FreeForPlatinum = 5;

    const int Price = 500, NoLimit = -1;
    const string PaidCounter = "emoji.paid";

    readonly MessageServer server = practice.Gateway.Server(Servers.SVR_TYPE_MAGIC_EMOJI);

    public static void AddTo(PracticeContext practice)
    {
        var emoji = new MagicEmojiServer(practice);
        emoji.server.On(MagicEmojiMessageID.GET_MAGIC_EMOJI_INFO, emoji.List);
        emoji.server.On<SendMagicEmojiRequest, SendMagicEmojiResponse>(MagicEmojiMessageID.SEND_MAGIC_EMOJI, emoji.Throw);
    }

    static string Counter(EMOJI_ID emoji) => $"emoji.{emoji:D}";

    int FreeLeft(long uid, EMOJI_ID emoji)
    {
        var daily = practice.Memberships.MemberType(uid) switch { MemberTier.Platinum => FreeForPlatinum, MemberTier.Gold => FreeForGold, _ => 0 };
        return emoji == EMOJI_ID.EMOJI_BAOQUAN ? NoLimit : Math.Max(0, daily - practice.Counters.Today(uid, Counter(emoji)));
    }

    GetMagicEmojiInfoResponse List(Session from)
    {
        var answer = new GetMagicEmojiInfoResponse
        {
            result = 0,
            used_money = practice.Counters.Total(from.Uid, PaidCounter) > 0,
            vip_gold_free_count = FreeForGold,
            vip_platinum_free_count = FreeForPlatinum,
        };
        answer.user_emoji_info.AddRange(Enum.GetValues<EMOJI_ID>().Select(emoji =>
            new UserEmojiInfo { emoji_id = (int)emoji, remain_count = FreeLeft(from.Uid, emoji), money_use = Price }));
        return answer;
    }

    SendMagicEmojiResponse Throw(Session from, SendMagicEmojiRequest request)
    {
        var (uid, emoji) = (from.Uid, (EMOJI_ID)(request.emoji_id ?? 0));
        if (!Enum.IsDefined(emoji) || practice.Games.Find(uid) is not { } room || room.Key.create_time != request.room_key?.create_time)
            return new() { result = (int)ErrorCode.NEC_PLAYER_NOT_IN_GAME };
        var isFree = FreeLeft(uid, emoji) != 0;
        if (!isFree && !practice.Wallet.TryTake(uid, Asset.Coins, Price, "魔法表情"))
            return new() { result = (int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH, err_desc = practice.Translate(uid, "墨币不足") };

        practice.Counters.Add(uid, isFree ? Counter(emoji) : PaidCounter);
        foreach (var seat in room.Seats.Where(seat => !seat.IsAway && !practice.Relations.Blocks(seat.Uid, uid)))
            server.Push(seat.Uid, MagicEmojiMessageID.MAGIC_EMOJI_NOTIFY,
                new SendMagicEmojiNotify { room_key = request.room_key, emoji_id = request.emoji_id, sender_uid = uid });
        return new() { result = 0, room_key = request.room_key, emoji_id = request.emoji_id };
    }
}
