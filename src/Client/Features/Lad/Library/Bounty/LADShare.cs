using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Lad;

/// <summary>Shares a problem, a bounty or a request for a solution as a link or a picture, and opens such a link.</summary>
public static class LADShare
{
    const string SourceType = "369";

    public static string MakeH5LADShareUrl(LADMake problem) =>
        ShareManager.Link(GameUrlConfigManager.Inst.H5ShareLADUrl, SourceType, (int)problem.type, problem.item_id);

    public static void ShareLink(LADMake problem) =>
        ShareView.ShowLink(StrUtil.GetStr("墨川围棋 "), title: "", StrUtil.GetStr(" 精彩不容错过!"), MakeH5LADShareUrl(problem));

    public static void SharePicture(Visual picture) =>
        ShareView.ShowView(new(ShareViewSourceType.ScreenShot), platform => ShareManager.ShareWithPhoto(platform, "problem", picture).Forget());

    /// <summary>False for a link of another kind.</summary>
    internal static bool OpenLink(AppLink link)
    {
        if (link["srctype"] != SourceType
            || !int.TryParse(link["sqtype"], CultureInfo.InvariantCulture, out var type)
            || !int.TryParse(link["Itemid"], CultureInfo.InvariantCulture, out var id))
            return false;
        if (SceneMgr.Inst.IsPlaying)
            Tips.Show(StrUtil.GetStr("请先结束当前对局"));
        else
            Open(type, id);
        return true;
    }

    public static async void Open(int type, int id)
    {
        if (await LADCommands.RSOpenOneQuestionReq(UserSession.Current, type, id) is not { Reply: { } reply })
            return;
        var problem = reply switch
        {
            { item_1: { } made } => LADMake.Of(made),
            { item_2: { } asked } => LADMake.Of(asked),
            { item_3: { } listed } => LADMake.Of(listed),
            _ => null,
        };
        if (problem is null)
            NewAlert.ShowAlert(StrUtil.GetStr("没有找到这道题"), AlertType.Ok);
        else if (LADView.Load(problem.sgf_data))
            LADView.Open(() => reply.item_2 is not null
                ? new LADProposal(problem, reply.rs_user)
                : new LADBountyProblem(problem, reply.rs_user, isOver: (reply.item_1?.is_over ?? reply.item_3?.is_over) == 1));
    }
}
