using proto.friends;
using static LegacyQivwq.MsgTypeID;
using static proto.friends.FRIEND_MSG_ID;

namespace Mochuan.Practice.People;

/// <summary>Follows and blocks. The friends server and the older lobby keep the same list.</summary>
sealed class FriendServer(PracticeContext practice)
{
    const int MostFollows = 500, LongestPage = 100;
    const int NoSuchUser = (int)FriendErrCode.EC_FRIEND_FOLLOW_NOT_EXIST;

    readonly Relations relations = practice.Relations;

    public static void AddTo(PracticeContext practice)
    {
        var friends = new FriendServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_FRIEND_SVR);
        server.On<AddFollowRequest, AddFollowResponse>(MTID_ADD_FOLLOW, (from, request) =>
            new() { result = friends.Follow(from, request.follow_user?.follow_uid), uid = from.Uid, follow_user = request.follow_user });
        server.On<DeleteFollowRequest, DeleteFollowResponse>(MTID_DELETE_FOLLOW, (from, request) =>
            new() { result = friends.Unfollow(from, request.follow_uid), uid = from.Uid, follow_uid = request.follow_uid });
        server.On<FetchFollowListRequest, FetchFollowListResponse>(MTID_FETCH_FOLLOW_LIST, friends.List);
        server.On<FetchFollowByNameRequest, FetchFollowByNameResponse>(MTID_FETCH_FOLLOW_BY_NAME, friends.Search);
        server.On<AddBlackRequest, AddBlackResponse>(MTID_ADD_BLACK, friends.Block);
        server.On<DeleteBlackRequest, DeleteBlackResponse>(MTID_DELETE_BLACK, friends.Unblock);
        server.On<CheckBlackRequest, CheckBlackResponse>(MTID_CHECK_BLACK, (from, request) =>
            new() { result = 0, dst_uid = request.dst_uid, is_black = practice.Relations.Blocks(from.Uid, request.dst_uid ?? 0) });

        var lobby = practice.TransitLink.Messages;
        lobby.On<proto.AddFriendRequest, proto.AddFriendResponse>(MTID_CS_ADD_FRIEND, MTID_SC_ADD_FRIEND, (from, request) =>
            new() { error_code = friends.Follow(from, request.other_id), uid = from.Uid });
        lobby.On<proto.DeleteFriendRequest, proto.FriendRelationResponse>(MTID_CS_DELETE_FRIEND, MTID_SC_DELETE_FRIEND, (from, request) =>
            new() { error_code = friends.Unfollow(from, request.other_id), uid = from.Uid });
    }

    Account? Other(Session from, long? uid) => uid == from.Uid ? null : practice.Accounts.ByUid(uid ?? 0);

    int Follow(Session from, long? uid)
    {
        if (Other(from, uid) is not { } other)
            return NoSuchUser;
        if (relations.FollowedBy(from.Uid) is { Count: >= MostFollows } followed && !followed.Contains(other.Uid))
            return (int)FriendErrCode.EC_FRIEND_COUNT_LIMIT;
        relations.Follow(from.Uid, other.Uid);
        return 0;
    }

    int Unfollow(Session from, long? uid)
    {
        relations.Unfollow(from.Uid, uid ?? 0);
        return 0;
    }

    FetchFollowListResponse List(Session from, FetchFollowListRequest request)
    {
        // The field is signed, and uids are not.
        var owner = request.dst_uid is null or 0 ? from.Uid : unchecked((uint)request.dst_uid.Value);
        var page = relations.FollowedBy(owner).Skip(request.curr_page ?? 0).Take(Math.Min(request.pages_count ?? LongestPage, LongestPage));
        var answer = new FetchFollowListResponse { result = 0, uid = from.Uid, curr_page = request.curr_page, attach = request.attach };
        answer.follow_user.AddRange(page.Select(uid => Describe(from, practice.Accounts[uid])));
        return answer;
    }

    FetchFollowByNameResponse Search(Session from, FetchFollowByNameRequest request) => practice.Accounts.Search(request.name ?? "") is { } found
        ? new() { result = 0, follow_user = Describe(from, found) }
        : new() { result = NoSuchUser, result_desc = practice.Translate(from.Uid, "无此用户信息！") };

    AddBlackResponse Block(Session from, AddBlackRequest request)
    {
        if (Other(from, request.dst_uid) is not { } other)
            return new() { result = (int)FriendErrCode.EC_BLACK_ADD_ERROR, dst_uid = request.dst_uid };
        relations.Block(from.Uid, other.Uid);
        return new() { result = 0, dst_uid = other.Uid };
    }

    DeleteBlackResponse Unblock(Session from, DeleteBlackRequest request)
    {
        relations.Unblock(from.Uid, request.dst_uid ?? 0);
        return new() { result = 0, dst_uid = request.dst_uid };
    }

    FollowUserInfo Describe(Session reader, Account account)
    {
        var presence = Presence.Of(practice, account);
        var follows = relations.IsFollowing(reader.Uid, account.Uid) ? 1 : 0;
        return new()
        {
            follow_user = new() { follow_uid = account.Uid },
            base_info = new()
            {
                uid = account.Uid,
                nickname = account.Nickname,
                username = account.GlobalName,
                grade = account.Grade,
                gender = Account.Gender,
                country = account.Country,
                avatar_url = practice.AvatarOf(account),
            },
            state = (int)presence.State,
            state_info = { new() { state = (int)presence.State, room_key = presence.Room } },
            is_follow = follows,
            follow_status = follows,
        };
    }
}
