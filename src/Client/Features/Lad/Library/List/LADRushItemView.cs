namespace Mochuan.Client.Features.Lad;

/// <summary>One floor of a level's tower.</summary>
static class LADRushItemView
{
    public const string Address = "ui://LADLibrary/RushLevel";
    public const double Height = 168;

    public static void ShowItemInfo(Template row, LADData problem)
    {
        var isAnswered = problem.ques_id <= LADDataList.Inst.progress;
        var floor = row.Child<Button>("floor");
        floor.IsEnabled = isAnswered;
        floor.Classes.Set("ready", problem.ques_id == LADDataList.Inst.progress);
        row.Say("PassNum", StrUtil.GetStr("{0}关", problem.Number));
        row.SetGObjectVisble("TowerUnPass", !isAnswered);
        row.SetGObjectVisble("Chessjie", problem.rewardId != 0);
        row.SetGObjectVisble("FriendDi", problem.IsSolvedByFriend);
        ShowStars(row.Child<Template>("Situation"), problem.stars);
        LADItemView.DrawThumbnail(row, isAnswered ? problem.content : "");
        row.OnClick("floor", () => LADView.OpenRush(problem));
    }

    public static void ShowStars(Template lanterns, int stars)
    {
        for (var star = 1; star <= LibraryTerms.MostStars; star++)
        {
            var lantern = lanterns.Child<Icon>($"Lantern{star}");
            lantern.Kind = star <= stars ? "star-full" : "star";
            lantern.Classes.Set("lit", star <= stars);
        }
    }
}
