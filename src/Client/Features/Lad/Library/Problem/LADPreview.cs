namespace Mochuan.Client.Features.Lad;

/// <summary>The edited problem as others will see it, with its answers to step through. From here it is published.</summary>
public sealed class LADPreview(Bounty bounty) : LADPage
{
    uint? published;

    public override LADstatus Mode => LADstatus.Preview;

    protected override string FootAddress => "ui://LADLibrary/Preview";

    public override void Back()
    {
        if (published is null)
            View.ShowLAD(new LADEditor(bounty));
        else
            LADListView.Open(LADListstatus.MyLADList);
    }

    protected override void Bind()
    {
        var self = UserInfoData.Inst.Self;
        Foot.Say("NameLabel", StrUtil.GetStr("出题人: {0}", self.nickName));
        Foot.Say("Danlabel", StrUtil.GetStr("段位: {0}", UIHelper.GetGradeString(self.dan)));
        Foot.Say("RewardLabel", bounty.Text);
        Foot.OnClick("LastBtn", () => GoToMove(ShownMove - 1));
        Foot.OnClick("NextBtn", () => GoToMove(ShownMove + 1));
        Foot.OnClick("PutoutBtn", Publish);
        ShowAnswer(null);
        ShowProblem(StrUtil.GetStr("预览"));
    }

    void ShowAnswer(int? shown)
    {
        if (shown is { } index)
            Room.SwitchToBranch(Room.GetAllPath()[index]);
        else
            Room.Reset();
        View.SiHuoTiRefresh();
        Foot.Child<Grid>("steps").IsEnabled = shown is not null;
        LADEditor.ShowAnsBranch(Foot.Child<ItemsControl>("BranchList"), shown, chosen => ShowAnswer(chosen == shown ? null : chosen));
    }

    /// <summary>The published problem takes the preview's place, so that its bounty is not paid twice. Who has left the preview is told at least.</summary>
    async void Publish()
    {
        if (published is null)
        {
            if (await LADCommands.LdMakeAQuestionReq(UserSession.Current, Room, bounty.People, (ulong)bounty.GuessNum) is not { Reply: { } reply })
                return;
            published = reply.item_id ?? 0;
            LADDraft.Clear();
            Tips.Show(StrUtil.GetStr("发布成功"));
        }
        if (!IsGone)
            LADView.OpenOwn(this, published.Value);
    }
}
