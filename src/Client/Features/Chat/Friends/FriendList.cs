/*
 * Keeps the followed users fetched so far and draws them with their state and buttons. Fetch asks
 * for a page from an index on, and TakePage puts it into friends and decides whether more may
 * follow. The follow flag of an entry is passed to Follows, where the rows read it; a change there
 * removes rows or fetches more. A repeated look replaces a short list when somebody's state has
 * changed.
 */
using proto.friends;

namespace Mochuan.Client.Features.Chat;

/// <summary>The tab of the users whom one follows, with what each is doing.</summary>
public sealed class FriendList(PagedList list, TextBox search) : SearchableList<FollowUserInfo, FetchFollowByNameResponse>(list, search)
{
    /// <summary>
    /// PageSize is both the number of rows asked for and the mark by which TakePage knows a full
    /// page. Online is an index into Presences.
    /// </summary>
    const int PageSize = 30, Online = 1;
    const double SecondsBetweenLooks = 10;

    /// <summary>By the number of a user's state.</summary>
    static readonly string[] Presences = ["离线", "在线", "对局中", "观战中"];

    readonly List<FollowUserInfo> friends = [];
    bool hasMore;

    protected override IEnumerable<FollowUserInfo> Entries => friends;

    protected override bool HasMore => hasMore;

    protected override string RowAddress => "ui://FriendPage/FriendRow";

    protected override string EmptyText => "还没有关注的棋友，在上面输入名字就能找到";

    public void Load() => Fetch(0);

    /// <summary>The page takes the place of the entries from its index on.</summary>
    public void TakePage(int index, List<FollowUserInfo> page)
    {
        // The list may have shrunk while the page was on its way: asked for from 60 with 59 left,
        // the page is joined on at 59. Without the limit RemoveRange would throw.
        index = Math.Min(index, friends.Count);
        friends.RemoveRange(index, friends.Count - index);
        // Rows without base_info are dropped because NameOf and ShowRow read it unchecked.
        friends.AddRange(page.Where(friend => friend.base_info is not null).Select(Noted));
        // Counted before the filter, so a dropped row does not end the paging. A last page of
        // exactly 30 costs one more request, which an empty page answers.
        hasMore = page.Count == PageSize;
        Show();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(SecondsBetweenLooks, SecondsBetweenLooks, LookAgain);
        Follows.Inst.WhenChanged(this, () =>
        {
            // Somebody unfollowed is removed without asking the server. If nobody was removed,
            // somebody may be new, so the rows after the known ones are fetched. Only
            // Follows.Change raises this; the Learn in Noted does not, so a loaded page does not
            // set off another fetch.
            if (friends.RemoveAll(friend => !Follows.Inst[friend.base_info.uid]) > 0)
                Show();
            else
                Fetch(friends.Count);
        });
    }

    protected override string NameOf(FollowUserInfo entry) =>
        StringHelper.CutName(UserInfoHelp.GetUserShowName(entry.base_info.country ?? 0, entry.base_info.nickname ?? "", entry.base_info.username ?? ""));

    protected override void AskForMore() => Fetch(friends.Count);

    protected override Question<FetchFollowByNameResponse> Search(string name) => FriendSvrCommand.FetchFollowByNameRequest(this, name);

    protected override FollowUserInfo? Found(FetchFollowByNameResponse reply) => reply.follow_user is { base_info: not null } found ? Noted(found) : null;

    protected override void ShowRow(Template row, FollowUserInfo entry)
    {
        var (user, uid, name) = (entry.base_info, entry.base_info.uid ?? 0, NameOf(entry));
        // A missing, negative or unknown state falls back to 0, offline: with four names, 3 stays
        // 3 and 5 becomes 0.
        var state = entry.state is > 0 and var known && known < Presences.Length ? known : 0;
        // Null when no state names a room; the watch button is then hidden, which is why its
        // handler may use room! below.
        var room = entry.state_info.Find(info => info.room_key is not null)?.room_key;
        row.Child<Picture>("avatar").Address = user.avatar_url ?? "";
        row.Say("name", name);
        row.Say("grade", $"({UIHelper.GetGradeString(user.grade ?? 0)})");
        row.Child<Icon>("gender").ShowGender(user.gender);
        row.Pages("State").Page = state;
        row.Say("presence", StrUtil.GetStr(Presences[state]));
        row.SetGObjectVisble("WatchBtn", room is not null);
        row.SetGObjectVisble("InviteBtn", state == Online && room is null);
        row.Child<Icon>("star").Kind = Follows.Inst[uid] ? "star-full" : "person-add";
        ToolTip.SetTip(row.Child<Button>("FollowBtn"), StrUtil.GetStr(Follows.Inst[uid] ? "取消关注" : "加关注"));
        row.OnClick("ProfileBtn", () => UserInfoData.Inst.ShowUserInfoPanel(uid));
        row.OnClick("WatchBtn", () => Entrances.Open.LiveRoom(room!.TransferRoomKey()));
        row.OnClick("InviteBtn", () => Entrances.Open.Invite(new(uid, name, user.country ?? 0)));
        row.OnClick("MessageBtn", () => QivChatHelp.OpenPrivateChat(uid, name, user.avatar_url ?? ""));
        row.OnClick("FollowBtn", () =>
        {
            // Read at the tap, not when the row was drawn, so the action goes by the latest known
            // state.
            if (Follows.Inst[uid])
                NewAlert.Confirm(StrUtil.GetStr("不再关注{0}？", name), () => FriendSvrCommand.SetFollowing(uid, follows: false).Forget()).DefaultToCancel();
            else
                FriendSvrCommand.SetFollowing(uid, follows: true).Forget();
        });
    }

    static FollowUserInfo Noted(FollowUserInfo entry)
    {
        Follows.Inst.Learn(entry.base_info.uid, entry.is_follow == 1);
        return entry;
    }

    async void Fetch(int index)
    {
        if (await FriendSvrCommand.FetchFollowListRequest(this, 0, index, PageSize, "FriendPage").In(List) is { } reply)
            TakePage(index, reply.follow_user);
    }

    /// <summary>Friends come, go and begin games while the page is open. A list of several pages stays as it is.</summary>
    async void LookAgain()
    {
        // Runs only for a visible list of 1 to 30 entries, since TakePage(0, …) would throw away
        // later pages. Who and state are compared in order, so an unchanged reply causes no
        // redraw.
        if (List.IsEffectivelyVisible && friends.Count is > 0 and <= PageSize
            && await FriendSvrCommand.FetchFollowListRequest(this, 0, 0, PageSize, "FriendPage") is { Reply: { } reply }
            && !reply.follow_user.Select(Doing).SequenceEqual(friends.Select(Doing)))
            TakePage(0, reply.follow_user);
    }

    /// <summary>
    /// The reply is compared before TakePage filters it, so base_info may still be null here.
    /// </summary>
    static (long?, int?) Doing(FollowUserInfo friend) => (friend.base_info?.uid, friend.state);
}
