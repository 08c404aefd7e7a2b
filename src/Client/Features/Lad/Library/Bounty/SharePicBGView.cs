namespace Mochuan.Client.Features.Lad;

/// <summary>The picture of a problem with its bounty and the user who offers it, ready to be shared.</summary>
public sealed class SharePicBGView(LADMake problem, LADRoom room) : SheetView
{
    const int NameWidth = 10;

    protected override string TemplateAddress => "ui://LADLibrary/SharePicBG";

    public static void Open(LADMake problem)
    {
        if (LADView.Read(problem.sgf_data) is { } room)
            AppUIManager.Inst.OpenFGUIByWindow(new SharePicBGView(problem, room));
    }

    protected override void BindSheet(Template root)
    {
        var self = UserInfoData.Inst.Self;
        root.Child<Picture>("head").Address = self.avatar_url;
        root.Say("nickname", StringHelper.GetNickName(self.nickName, NameWidth));
        root.Say("grade", UIHelper.GetGradeString(self.dan));
        root.Say("LADRule", LADView.TopicOf(room));
        root.SetGObjectVisble("reward", problem.reward_amount > 0);
        root.Say("LADRewPeo", StrUtil.GetStr("悬赏{0}人", problem.reward_quorum));
        root.Say("LADRewMoney", StrUtil.GetStr("{0}墨币", StringHelper.InUnits((long)problem.reward_amount, 1)));
        LADView.Draw(root.Child<ShareBoard>("picture"), room);
        root.OnClick("LinkBtn", () => LADShare.ShareLink(problem));
        root.OnClick("PictureBtn", () => LADShare.SharePicture(root.Child<Border>("theShare")));
    }
}
