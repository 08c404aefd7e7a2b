/*
 * Draws the private conversations that ShortMessageData holds; no copy of them is kept here. Load
 * shows the known ones, then asks the server and passes the reply to that store, and the rows are
 * drawn again when PRIVATE_LIST_REFRESH is heard. Filtering and the search by name come from
 * SearchableList.
 */
using proto.privatechat;

namespace Mochuan.Client.Features.Chat;

/// <summary>The tab of private conversations.</summary>
public sealed class ConversationList(PagedList list, TextBox search) : SearchableList<PrivateUser, SearchChatUserResponse>(list, search)
{
    const int LongestPreview = 60;

    protected override IEnumerable<PrivateUser> Entries => ShortMessageData.Inst.Conversations;

    protected override string RowAddress => "ui://FriendPage/ConversationRow";

    protected override string EmptyText => "暂无私信";

    public async void Load()
    {
        // With nothing known yet, Show would claim that there are no messages before the server
        // has answered.
        if (Entries.Any())
            Show();
        if (await PrivateChatCommand.GetChatUserRequest(this).In(List) is { } reply)
            ShortMessageData.Inst.SetConversations(reply.user_info);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen(eEventType.PRIVATE_LIST_REFRESH, _ => Show());
    }

    protected override string NameOf(PrivateUser entry) => ShortMessageData.NameOf(entry.target_info);

    /// <summary>
    /// This list has no pages, so the whole of it is fetched again.
    /// </summary>
    protected override void AskForMore() => Load();

    protected override Question<SearchChatUserResponse> Search(string name) => PrivateChatCommand.SearchChatUserRequest(this, name);

    /// <summary>
    /// NameOf and ShowRow read target_info unchecked, so a reply without it counts as nobody found.
    /// </summary>
    protected override PrivateUser? Found(SearchChatUserResponse reply) => reply.user_info is { target_info: not null } found ? found : null;

    protected override void ShowRow(Template row, PrivateUser entry)
    {
        var (person, partner, name) = (row.Child<Template>("person"), entry.target_info, NameOf(entry));
        person.Child<Picture>("avatar").Address = partner.avator_url ?? "";
        person.Say("name", name);
        person.Say("grade", $"({UIHelper.GetGradeString(partner.grade ?? 0)})");
        // Cut before decoding, so the limit counts the raw text and cannot split a tag that
        // decoding adds.
        person.Child<RichText>("note").Markup = QivChatHelp.DecodeRichText(StringHelper.Cut(entry.last_chat?.content ?? "", LongestPreview));
        person.Say("figure", QivChatHelp.TimeText(entry.last_chat?.time));
        person.Child<Badge>("badge").Count = entry.unread_count ?? 0;
        person.OnClick("row", () => QivChatHelp.OpenPrivateChat(partner.uid ?? 0, name, partner.avator_url ?? ""));
        row.OnClick("DeleteBtn", () =>
            NewAlert.Confirm(StrUtil.GetStr("删除与{0}的全部私信？", name), () => ShortMessageData.Inst.Delete(partner.uid ?? 0)).DefaultToCancel());
    }
}
