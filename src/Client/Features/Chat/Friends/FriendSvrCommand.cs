/*
 * Builds the requests about follows and blocks and sends them through Ask, which fixes the server
 * and words the failures. SetFollowing and SetBlocked go further: they await the reply and, on
 * code 0, carry the change into the client, to Follows or to the open chats. The other public
 * methods return a Question for the caller to await, tied to the component that the caller names
 * as owner.
 */
using proto.friends;

namespace Mochuan.Client.Features.Chat;

/// <summary>Asks the friends server, which keeps follows and blocks.</summary>
public static class FriendSvrCommand
{
    /// <summary>Follows or unfollows; false, after a toast that says why, when the server has not taken it.</summary>
    public static async Task<bool> SetFollowing(long uid, bool follows)
    {
        // The session owns the request, not the page whose button was tapped.
        var code = follows ? (await MTID_ADD_FOLLOW(UserSession.Current, uid)).Code : (await MTID_DELETE_FOLLOW(UserSession.Current, uid)).Code;
        // Change and not Learn, so that lists watching Follows are told. On any other code nothing
        // is altered, and the buttons keep showing the old state.
        if (code == 0)
            Follows.Inst.Change(uid, follows);
        return code == 0;
    }

    /// <summary>Blocks or unblocks; false, after a toast that says why, when the server has not taken it.</summary>
    public static async Task<bool> SetBlocked(long uid, bool blocks)
    {
        var code = blocks ? (await AddBlcakRequest(UserSession.Current, uid)).Code : (await DeleteBlackRequest(UserSession.Current, uid)).Code;
        if (code != 0)
            return false;
        Tips.Show(blocks ? StrUtil.GetStr("已屏蔽此人") : StrUtil.GetStr("已解除屏蔽"));
        // Blocking takes the player's lines out of the hall and the live chat at once. Unblocking
        // does not bring them back.
        if (blocks)
            foreach (var chat in (IChat[])[ChatHallController.Inst, IOSChatHallController.Inst])
                chat.Lines.RemoveLinesOf(uid);
        return true;
    }

    /// <summary>
    /// The player to follow is nested in follow_user, while the request to unfollow carries the
    /// number directly.
    /// </summary>
    public static Question<AddFollowResponse> MTID_ADD_FOLLOW(Component owner, long uid) =>
        Ask<AddFollowRequest, AddFollowResponse>(owner, FRIEND_MSG_ID.MTID_ADD_FOLLOW, new() { uid = Uid, follow_user = new() { follow_uid = uid } });

    public static Question<DeleteFollowResponse> MTID_DELETE_FOLLOW(Component owner, long uid) =>
        Ask<DeleteFollowRequest, DeleteFollowResponse>(owner, FRIEND_MSG_ID.MTID_DELETE_FOLLOW, new() { uid = Uid, follow_uid = uid });

    /// <param name="dstUid">Whose list; 0 for the user's own.</param>
    /// <param name="index">The first row that is wanted.</param>
    public static Question<FetchFollowListResponse> FetchFollowListRequest(Component owner, uint dstUid, int index, int count, string attach) =>
        Ask<FetchFollowListRequest, FetchFollowListResponse>(owner, FRIEND_MSG_ID.MTID_FETCH_FOLLOW_LIST, new()
        {
            uid = Uid,
            is_app = 1,
            dst_uid = unchecked((int)dstUid),
            curr_page = index,
            pages_count = count,
            attach = attach,
        });

    public static Question<FetchFollowByNameResponse> FetchFollowByNameRequest(Component owner, string name) =>
        Ask<FetchFollowByNameRequest, FetchFollowByNameResponse>(owner, FRIEND_MSG_ID.MTID_FETCH_FOLLOW_BY_NAME, new() { name = name });

    /// <summary>
    /// In this and the two requests below src_uid is the user and dst_uid the other player.
    /// Swapped, this one would ask about the opposite direction.
    /// </summary>
    public static Question<CheckBlackResponse> CheckBlcakRequest(Component owner, long uid) =>
        Ask<CheckBlackRequest, CheckBlackResponse>(owner, FRIEND_MSG_ID.MTID_CHECK_BLACK, new() { src_uid = Uid, dst_uid = uid });

    public static Question<AddBlackResponse> AddBlcakRequest(Component owner, long uid) =>
        Ask<AddBlackRequest, AddBlackResponse>(owner, FRIEND_MSG_ID.MTID_ADD_BLACK, new() { src_uid = Uid, dst_uid = uid });

    public static Question<DeleteBlackResponse> DeleteBlackRequest(Component owner, long uid) =>
        Ask<DeleteBlackRequest, DeleteBlackResponse>(owner, FRIEND_MSG_ID.MTID_DELETE_BLACK, new() { src_uid = Uid, dst_uid = uid });

    /// <summary>
    /// Only the follow limit has words of its own; other codes handled here read as a busy server.
    /// A new code that deserves its own text gets a case in this switch, which serves all the
    /// requests above.
    /// </summary>
    static Question<TReply> Ask<T, TReply>(Component owner, FRIEND_MSG_ID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_FRIEND_SVR).Saying(reply => reply.Code switch
        {
            (int)FriendErrCode.EC_FRIEND_COUNT_LIMIT => StrUtil.GetStr("关注人数已达上限"),
            _ => StrUtil.GetStr("系统忙，请稍后再试"),
        });
}
