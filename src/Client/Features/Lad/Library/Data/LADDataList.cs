using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>The chosen level of the library and those of its problems that have been loaded.</summary>
public sealed class LADDataList : SessionSingleton<LADDataList>
{
    /// <summary>The level with its time allowance and the price of an answer.</summary>
    public QuesSummary Level { get; set; } = new();

    public SortedList<int, LADData> LADList { get; } = [];

    /// <summary>The highest problem id that may be opened.</summary>
    public int progress { get; set; }

    public int grade => Level.grade ?? 1;

    public int FirstId => grade * LADData.IdsPerLevel + 1;

    /// <summary>A tower begins with the problem solved last; earlier pages follow as it is scrolled down.</summary>
    public int NextPageStart => Math.Max(FirstId, LADList.Count == 0 ? FirstId - 1 + (Level.finished ?? 0) : LADList.Keys[0] - LADCommands.ProblemsPerPage);

    public void Add(FetchResp page)
    {
        progress = (page.progress ?? 0) + 1;
        foreach (var problem in page.summary)
            LADList[problem.ques_id ?? 0] = new(problem.ques_id ?? 0, problem.sgf ?? "")
            {
                stars = problem.stars ?? 0,
                rewardId = problem.rewardId ?? 0,
                IsSolvedByFriend = problem.info.Count > 0,
                KnowsAnswer = problem.knows_answer == true,
            };
    }

    public void Solve(LADData problem, int stars)
    {
        problem.stars = Math.Max(problem.stars, stars);
        problem.KnowsAnswer = true;
        progress = Math.Max(progress, problem.ques_id + 1);
        Level.finished = progress - FirstId;
    }
}
