using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>Five skills of the user against the opponent's, as a sheet over the running game.</summary>
/// <param name="canView">Others are led to the membership.</param>
public sealed class AiCoachSkillView(AICoachInfo info, bool canView) : SheetView
{
    const int Even = 50;

    static readonly string[] Skills = ["布局", "中盘", "官子", "力量", "判断"];

    protected override string TemplateAddress => "ui://AiCoach/AiCoachSkill";

    /// <param name="table">The template "ui://AiCoach/Skills".</param>
    public static void LoadInfo(Template table, AICoachInfo info)
    {
        table.Say("leftName", UserInfoData.Inst.Self.userName);
        table.Say("rightName", CoachText.Name(info.opponent_user_info));
        table.Say("des", info.skill_compare_desc ?? "");
        table.SetGObjectVisble("des", !string.IsNullOrEmpty(info.skill_compare_desc));
        table.Child<ItemsControl>("AiProgress").ShowRows(Skills.Index().ToList(), "ui://AiCoach/SkillRow", (row, skill) =>
        {
            var value = info.skill_compare.LastOrDefault(each => each.type == skill.Index + 1)?.value ?? 0;
            row.Say("name", StrUtil.GetStr(skill.Item));
            row.Say("title", value < 1 ? "?" : $"{value}%");
            var bar = row.Child<ProgressBar>("ProgressBar");
            (bar.Value, bar.IsEnabled) = value < 1 ? (Even, false) : (value, true);
        });
    }

    protected override void BindSheet(Template root)
    {
        LoadInfo(root.Child<Template>("Skills"), info);
        var offer = root.Child<RichText>("title");
        offer.Markup = canView ? "" : RichText.Link(StrUtil.GetStr("开通AI私教"));
        offer.IsVisible = !canView;
        offer.LinkTapped += _ =>
        {
            Close();
            AiCoachVipView.ShowAiCoachVipView();
        };
    }
}
