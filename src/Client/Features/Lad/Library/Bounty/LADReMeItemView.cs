using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>The people who have answered a problem, in the order of their answers.</summary>
static class LADReMeItemView
{
    public const string Address = "ui://LADLibrary/AnswerItem";

    const int Medals = 3;

    public static void ShowAll(PagedList list, IEnumerable<(LdPlayerUser Player, uint? Time)> answers) =>
        list.ShowRows(answers.Index(), Address, (row, answer) =>
            ShowItemInfo(row, answer.Item.Player ?? new(), answer.Item.Time ?? 0, answer.Index));

    public static void ShowItemInfo(Template row, LdPlayerUser player, uint time, int rank)
    {
        var (day, hour) = LADItemView.TimeOf(time);
        row.Say("RankingNum", $"{rank + 1}");
        row.SetGObjectVisble("Ranking", rank < Medals);
        row.Child<Picture>("pic").Address = player.mb_chathead_adr ?? "";
        row.Say("nickname", player.nickname);
        row.Say("Segment", UIHelper.GetGradeString(player.grade ?? 0));
        row.Say("Time", $"{day} {hour}");
    }
}
