/*
 * Turns wire requests about red packets into calls on RedPackets, which checks the rules, stores
 * the rows and moves the coins, and turns the outcome back into protocol messages. AddTo binds one
 * instance to two message servers: the transit link carries posting, opening, grabbing and the
 * list of shares, while the gateway's adaptor carries posting into a live room. A new packet is
 * announced to the link's users or the room's watchers, without those who block the sender.
 * Opening only reads; coins reach a grabber on the grab, and leftovers return to the sender
 * through a timer.
 */
using proto;
using static LegacyQivwq.MsgTypeID;
using Adaptor = proto.pc_redpacket_adaptor;

namespace Mochuan.Practice.Chat;

/// <summary>Red packets on the wire: those of live rooms are sent through the gateway, everything else goes over the transit link.</summary>
sealed class RedPacketServer(PracticeContext practice)
{
    /// <summary>
    /// Both ways of posting compare the wire's type with EvenShares alone, so any other value makes
    /// a packet with random shares.
    /// </summary>
    const int EvenShares = (int)Adaptor.RedPacketCalType.RedPacketCalTypeAverage, RandomShares = (int)Adaptor.RedPacketCalType.RedPacketCalTypeRandom;
    /// <summary>
    /// A packet with 45 shares is listed as pages of 20, 20 and 5.
    /// </summary>
    const int SharesOnPage = 20;
    const double SecondsBetweenReturns = 60;

    readonly RedPackets packets = new(practice);
    readonly MessageServer transit = practice.TransitLink.Messages, adaptor = practice.Gateway.Server(Servers.SVR_TYPE_PC_REDPACKET_ADAPTOR);

    public static void AddTo(PracticeContext practice)
    {
        var server = new RedPacketServer(practice);
        // The handler ignores session and request: the limits come from the same fixed bands that
        // Post checks against, and are equal for all users.
        server.transit.On<ReqRedPacketMobiSegConfig, RedPackageFuncPara>(
            MTID_CS_REQ_REDPACKET_MOBI_SEG_CONFIG, MTID_SC_REQ_REDPACKET_MOBI_SEG_CONFIG, (_, _) => RedPackets.Limits());
        server.transit.On<MobileSendRedPacketRequest, PostRedPacketResponse>(
            MTID_CS_MOBILE_SEND_RED_PACKET_REQUEST, MTID_SC_SEND_RED_PACKET_RESPOND, server.Send);
        server.transit.On<LTR_FirstSnatchRedPacket, RTL_FirstSnatchRedPacketRsp>(
            MTID_CS_SNATCH_RED_PACKET_FIRST_REQUEST, MTID_SC_SNATCH_RED_PACKET_FIRST_RESPOND, server.Open);
        server.transit.On<LTR_SecondSnatchRedPacket, RTL_SecondSnatchRedPacketRsp>(
            MTID_CS_SNATCH_RED_PACKET_SECOND_REQUEST, MTID_SC_SNATCH_RED_PACKET_SECOND_RESPOND, server.Grab);
        // List is bound with Hear because it sends its own messages, one for each page, where the
        // handlers above return a single reply.
        server.transit.Hear<LTR_RedPacketWaterBillReq>(MTID_CS_REQUEST_RED_PACKET_WATER_BILL, server.List);
        server.adaptor.On<Adaptor.SendRedPacketRequest, Adaptor.SendRedPacketResponse>(Adaptor.EN_REDPACKET_MSGID.MTID_SEND_RED_PACKET, server.SendToRoom);
        practice.ChatLink.Joined += server.TellOpen;
        // The interval sets how late a refund can be. A packet whose day ends just after one run
        // is marked and refunded by the next, and until that mark is set it can still be grabbed.
        practice.Every(SecondsBetweenReturns, server.packets.ReturnExpired);
    }

    /// <summary>
    /// Post takes the coins and stores the packet before anybody is told, so each announced id
    /// belongs to a paid packet. The sender's reply is the same message as the others' push; a
    /// refusal carries only its error code.
    /// </summary>
    PostRedPacketResponse Send(Session from, MobileSendRedPacketRequest request)
    {
        // A missing room number means the hall, and missing tips become an empty greeting because
        // Post measures its length. The id is left unset, as the database assigns it.
        var wanted = new RedPacket(from.Uid, request.room_no ?? 0, request.type == EvenShares, request.amount, request.count, request.tips ?? "", practice.Now);
        if (packets.Post(wanted, out var refusal) is not { } packet)
            return new() { errcode = (int)refusal };
        var announcement = Announcement(packet);
        // The test asks whether the reader blocks the sender, not the reverse. The sender is not
        // left out by uid, so they can get this push besides the reply.
        foreach (var reader in practice.TransitLink.Users.Where(reader => !practice.Relations.Blocks(reader, from.Uid)))
            transit.Push(reader, MTID_SC_POST_RED_PACKET, announcement);
        return announcement;
    }

    /// <summary>Whoever was away, or has a new client, finds the packets in the hall: for that clients connect to the chat anew.</summary>
    void TellOpen(Session chat)
    {
        // OpenInHall already leaves out expired and empty packets and those this user has a share
        // of, so a reconnect repeats only what can still be grabbed.
        foreach (var packet in packets.OpenInHall(chat.Uid).Where(packet => !practice.Relations.Blocks(chat.Uid, packet.Sender)))
            transit.Push(chat.Uid, MTID_SC_POST_RED_PACKET, Announcement(packet));
    }

    /// <summary>
    /// Built from the stored packet and not from the request, so a type the server does not know
    /// goes out as RandomShares, which is how it will be shared out.
    /// </summary>
    PostRedPacketResponse Announcement(RedPacket packet) => new()
    {
        errcode = 0,
        id = packet.Id,
        uid = packet.Sender,
        tips = packet.Greeting,
        room_no = packet.Room,
        total_money = packet.Amount,
        total_count = packet.Count,
        type = packet.IsEven ? EvenShares : RandomShares,
        birth_time = packet.Time.ToUnixTimeSeconds(),
        sender_info = Describe(packet.Sender),
    };

    Adaptor.SendRedPacketResponse SendToRoom(Session from, Adaptor.SendRedPacketRequest request)
    {
        // Stands before Post so that no coins are taken for a room that is not found, or from
        // somebody who is not watching it.
        if (practice.Broadcasts.Find(request.room_key) is not { } room || room.WatcherOf(from.Uid) is null)
            return new() { result = (int)Adaptor.EnErrCode.ECC_SEND_REDPACKET_ERROR };
        // The room number is read from the room that was found. A missing amount or count becomes
        // 0, which lies in no band, so Post refuses it before touching the wallet.
        var wanted = new RedPacket(
            from.Uid, room.Key.room_id ?? 0, request.type == EvenShares, request.amount ?? 0, request.count ?? 0, request.tips ?? "", practice.Now);
        if (packets.Post(wanted, out var refusal) is not { } packet)
        {
            // Only a lack of coins has a code of its own here; a wrong amount or count and a long
            // greeting share the general error.
            var isPoor = refusal == RedPacketErrorCode.RP_MONEYLACK;
            return new() { result = (int)(isPoor ? Adaptor.EnErrCode.EEC_MONEY_NOT_ENOUGH : Adaptor.EnErrCode.ECC_SEND_REDPACKET_ERROR) };
        }
        var sender = Describe(from.Uid);
        // The message is built anew for each watcher because the room key comes from that
        // watcher's own entry; the sender is looked up once, before the loop.
        foreach (var (watcher, key) in room.Watchers.Where(each => !practice.Relations.Blocks(each.Session.Uid, from.Uid)))
            adaptor.Send(watcher, Adaptor.EN_REDPACKET_MSGID.MTID_RED_PACKET_NOTIFY, new Adaptor.RedPacketNotify
            {
                result = 0,
                id = packet.Id,
                tips = packet.Greeting,
                total_money = packet.Amount,
                total_count = packet.Count,
                birth_time = packet.Time.ToUnixTimeSeconds(),
                room_key = key.TransferRoomKey(),
                sender_info = new()
                {
                    uid = sender.uid,
                    nick_name = sender.nick_name,
                    user_name = sender.user_name,
                    country = sender.country,
                    grade = sender.grade,
                    system_avatar_id = sender.system_avatar_id,
                    custom_avatar_md5 = sender.custom_avatar_md5,
                },
            });
        return new() { result = 0, id = packet.Id };
    }

    /// <summary>
    /// Tells the client what to show before a grab and changes nothing. The state travels in
    /// errcode, and for an unknown packet the sender and message stay null.
    /// </summary>
    RTL_FirstSnatchRedPacketRsp Open(Session from, LTR_FirstSnatchRedPacket request)
    {
        var packet = packets.Find(request.red_id);
        var shares = packets.Shares(request.red_id);
        // The order decides which state wins. Whoever took the last of 5 shares sees Grabbed, not
        // Empty. Empty precedes Expired because ReturnExpired also marks packets that were fully
        // shared out, and those should still read as empty.
        var state = packet is null ? RedPacketState.Destroyed
            : shares.Exists(share => share.Grabber == from.Uid) ? RedPacketState.Grabbed
            : shares.Count == packet.Count ? RedPacketState.Empty
            : packet.IsExpired ? RedPacketState.Expired
            : RedPacketState.Waiting;
        return new()
        {
            errcode = (int)state,
            req_uid = from.Uid,
            red_id = request.red_id,
            sender_uid = packet?.Sender,
            sender_name = practice.Accounts.ByUid(packet?.Sender ?? 0)?.Nickname,
            message = packet?.Greeting,
        };
    }

    /// <summary>
    /// A get_money of 0 covers every refusal: unknown, expired or empty packet, or a share already
    /// taken. Only Open tells these apart.
    /// </summary>
    RTL_SecondSnatchRedPacketRsp Grab(Session from, LTR_SecondSnatchRedPacket request) =>
        new() { req_uid = from.Uid, red_id = request.red_id, room_id = (int)request.room_id, get_money = packets.Grab(request.red_id, from.Uid) };

    void List(Session from, LTR_RedPacketWaterBillReq request)
    {
        // DefaultIfEmpty supplies one empty page, so a packet that nobody has grabbed still gets
        // an answer. The list is made in full first because each page states the total.
        var pages = packets.Shares(request.red_id).Chunk(SharesOnPage).DefaultIfEmpty([]).ToList();
        foreach (var (index, shares) in pages.Index())
        {
            // Page indexes count from 0, so three pages go out as 0, 1 and 2 with a total of 3.
            // The uid is that of the reader, not of the packet's sender.
            var page = new RTL_RedPacketWaterBillInfo { red_uid = from.Uid, red_id = request.red_id, current_page_index = index, total_page_count = pages.Count };
            page.redpacket_packet.AddRange(shares.Select(share => new RedPacketWaterBill
            {
                userid = share.Grabber,
                username = practice.Accounts[from.Uid].Language.NameOf(practice.Accounts[share.Grabber]),
                snmoney = share.Amount,
                birth_time = share.Time.ToUnixTimeSeconds(),
                user_info = Describe(share.Grabber),
            }));
            transit.Send(from, MTID_SC_RESPONSE_RED_PACKET_WATER_BILL, page);
        }
    }

    /// <summary>
    /// Serves both the announcement and the list; SendToRoom copies its fields into the adaptor's
    /// own message type. The avatar's version number, written as text, fills the md5 field.
    /// </summary>
    RedPacketUserInfo Describe(long uid)
    {
        var user = practice.Accounts[uid];
        return new()
        {
            uid = uid,
            nick_name = user.Nickname,
            user_name = user.GlobalName,
            country = user.Country,
            grade = user.Grade,
            system_avatar_id = user.Avatar,
            custom_avatar_md5 = $"{user.AvatarVersion}",
        };
    }
}
