/*
 * Fills the strength table with both players and the coach's verdict. LoadInfo uses IsMyBlack to
 * put the user on the left and the opponent on the right; the replay page uses the same test to
 * tell the user's moves from the other side's.
 */
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The table "ui://AiCoach/AiCoachQiLi": strength, fit with the AI and faults of both players, the user on the left, and the verdict.</summary>
public static class AiCoachQiLiView
{
    /// <summary>
    /// The first two are values of summary_type, the last one of summary_tag, so the shared number
    /// 2 does not clash.
    /// </summary>
    const int Orange = 2, Red = 3, Thumb = 2;

    public static bool IsMyBlack(List<CoachReportGameUser> users) => users.Exists(user => user.color == 1 && user.uid == UserInfoData.Inst.Self.uid);

    public static void LoadInfo(Template table, List<CoachReportGameUser> users, CoachReportSummary? summary)
    {
        // A user who is not listed as Black counts as White, so for somebody who is neither player
        // White stands on the left.
        var own = IsMyBlack(users) ? 1 : 2;
        foreach (var user in users.Where(user => user.color is 1 or 2))
        {
            var side = user.color == own ? "left" : "right";
            table.Child<Stone>(side + "Stone").Color = user.color!.Value;
            table.Say(side + "Grade", user.grade is { } grade ? UIHelper.GetGradeString(grade) : "");
            table.Say(side + "Qili1", user.qi_li_grade ?? "");
            table.Say(side + "Qili2", user.qi_li_desc ?? "");
            // The service's own text goes before the number; with only a rate of 62, "62%" is
            // shown.
            table.Say(side + "Wenhe1", StringHelper.Either(user.ai_fit_rate_str, user.ai_fit_rate is { } rate ? $"{rate}%" : ""));
            table.Say(side + "Wenhe2", StringHelper.Either(user.ai_fit_hand_num_str, Moves(user.ai_fit_hand_num)));
            table.Say(side + "Hand", StringHelper.Either(user.fault_hand_num_str, Moves(user.fault_hand_num)));
        }
        table.Pages("UserType").Page = summary?.summary_type switch { Orange => 1, Red => 2, _ => 0 };
        table.SetGObjectVisble("isTitle", !string.IsNullOrEmpty(summary?.summary_desc));
        table.Child<RichText>("desc").Markup = summary?.summary_desc ?? "";
        // The type is tested before the tag: an Orange summary tagged Thumb still gets "mistake".
        // No summary at all gives "edge".
        table.Child<Picture>("Tag").Address = "ui://AiCoach/dog-" + summary switch
        {
            { summary_type: Orange or Red } => "mistake",
            { summary_tag: Thumb } => "peak",
            _ => "edge",
        };

        static string Moves(int? count) => count is null ? "" : StrUtil.GetStr("{0}手", count);
    }
}
