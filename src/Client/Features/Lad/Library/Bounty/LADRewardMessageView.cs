using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>Who has answered the bounties on a problem of the library.</summary>
public sealed class LADRewardMessageView(int quesId) : SheetView
{
    PagedList list = null!;

    protected override string TemplateAddress => "ui://LADLibrary/LADRewardMessagePanel";

    public void ShowAnswers(OpenAQBQuestionRsp reply) =>
        LADReMeItemView.ShowAll(list, reply.a_items.Select(answer => (answer.player_info, answer.answer_timestamp)));

    protected override void BindSheet(Template root)
    {
        list = root.Child<PagedList>("RewardList");
        list.MoreWanted += Load;
        Load();
    }

    async void Load()
    {
        if (await LADCommands.OpenAQBQuestionReq(this, quesId).In(list) is { } reply)
            ShowAnswers(reply);
    }
}
