using proto.game_ldvs;

namespace Mochuan.Client.Features.Lad;

/// <summary>The players of a battle in their order, each with a cell for every problem.</summary>
static class BattleRanking
{
    public static void Show(ItemsControl list, List<PlayerStatus> players, bool isRunning) =>
        list.ShowRows(players.Index(), "ui://Ladquestion/RankItem", (row, entry) =>
        {
            var player = entry.Item;
            row.Say("index", $"{entry.Index + 1}");
            row.Say("name", UserInfoHelp.GetUserShowName(player.country ?? 0, player.nickname ?? "", player.username ?? ""));
            row.Say("grade", UIHelper.GetGradeString(player.grade ?? 0));
            row.Say("rightAnswerCount", $"{player.answered_status.Count(answer => answer.answer_result == (int)AnswerResultType.E_ART_CORRECT)}");
            row.SetGObjectVisble("offline", player.online_status != (int)PlayerOnlineType.E_POT_Online);
            row.SetGObjectVisble("hand", !isRunning && player.status == (int)PlayerStatusType.E_PST_Restart);
            row.Pages("IsMe").Page = player.uid == UserInfoData.Inst.Self.uid ? 1 : 0;
            for (var index = 0; index < LADInviteData.ProblemCount; index++)
            {
                var cell = row.Child<Template>($"cell{index}");
                cell.Say("number", $"{index + 1}");
                cell.Pages("CellDetail").Page = player.answered_status.ElementAtOrDefault(index)?.answer_result
                    ?? (int)(isRunning && index == player.answered_status.Count ? AnswerResultType.E_ART_ANSWERING : AnswerResultType.E_ART_NOT_VIEWED);
            }
        });
}
