namespace Mochuan.Client.Features.Ai;

/// <summary>The table "ui://Review/PerformLevel": how many of each player's moves have each grade. White is on the left, as above the board.</summary>
public sealed class PerformLevelView(Template table)
{
    PerformLevelData? shown;

    public void ShowPerformLevelList(PerformLevelData data)
    {
        if (ReferenceEquals(data, shown))
            return;
        shown = data;
        table.Pages("isHideAverage").Page = data.isHideAverage ? 1 : 0;
        table.Pages("Only").Page = (int)(!data.onlyShowSelf ? StoneColor.SC_NONE : data.selfIsBlack ? StoneColor.SC_BLACK : StoneColor.SC_WHITE);
        table.Say("blackRateDesc", data.blackDesc);
        table.Say("whiteRateDesc", data.whiteDesc);
        table.Child<ItemsControl>("PerformLeveList").ShowRows(data.itemlist, "ui://Review/PerformLevelRow", (row, item) =>
        {
            // A player who is shown alone takes the other's half too.
            row.Child<Grid>("sides").ColumnDefinitions = new(!data.onlyShowSelf ? "*,136,*" : data.selfIsBlack ? "0,136,*" : "*,136,0");
            var grade = row.Child<Label>("Evaluation");
            grade.ShowGrade(item.Grade);
            if (item.OtherName is { } name)
                grade.Content = name;
            row.Child<ProgressBar>("blackLevel").Value = item.blackLevel;
            row.Child<ProgressBar>("whiteLevel").Value = item.whiteLevel;
            row.Say("blackRate", item.blackRate);
            row.Say("whiteRate", item.whiteRate);
            row.Say("blackTotalHand", item.blackTotalHand);
            row.Say("whiteTotalHand", item.whiteTotalHand);
        });
    }
}
