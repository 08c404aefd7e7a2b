using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>A problem that the user has published, and who has solved it.</summary>
public sealed class LADOwnProblem(OpenAMakeQuestionRsp opened) : LADPage
{
    public override LADstatus Mode => LADstatus.MyLAD;

    protected override string FootAddress => "ui://LADLibrary/MyLAD";

    public override void Back() => LADListView.Open(LADListstatus.MyLADList);

    protected override void Bind()
    {
        var problem = LADMake.Of(opened.item);
        ShowProblem(StrUtil.GetStr("我的题库"));
        Foot.Say("PartNum", StrUtil.GetStr("参与人数{0}/{1}", opened.item.partin_quorum ?? 0, problem.reward_quorum));
        Foot.Child<IconText>("RewardNum").Text = StringHelper.InUnits((long)problem.reward_amount, 1);
        LADReMeItemView.ShowAll(Foot.Child<PagedList>("AnswerList"), opened.a_items.Select(answer => (answer.player_info, answer.answer_timestamp)));
        Foot.OnClick("EditBtn", Edit);
        Foot.OnClick("ShareBtn", () => SharePicBGView.Open(problem));
    }

    /// <summary>The device keeps one unfinished problem.</summary>
    void Edit()
    {
        if (LADDraft.Exists)
            NewAlert.Confirm(StrUtil.GetStr("您还有一道未发布的题目。编辑本题会取代它，继续吗？"), Open).DefaultToCancel();
        else
            Open();

        void Open() => View.ShowLAD(new LADEditor(new()));
    }
}
