using Mochuan.Practice.Problems;
using Mochuan.Practice.Tasks;
using proto;
using proto.exercises;
using proto.game_ldvs_record;
using static proto.exercises.QivwqExerciseErr;
using static proto.exercises.QivwqExercisesMessageID;

namespace Mochuan.Tests.Practice;

public sealed class ExerciseServerTests : IDisposable
{
    readonly PracticeService service = new();
    readonly PracticePlayer player;

    public ExerciseServerTests() => player = service.LogIn("甲");

    public void Dispose() => service.Dispose();

    [Fact]
    public void Pages_lie_from_before_and_after_a_problem()
    {
        (int Page, long Start, long[] Eids)[] cases =
            [(0, 0, [1101, 1102]), (0, 1110, [1110, 1111]), (-1, 1110, [1108, 1109]), (-2, 1110, [1111, 1112]), (-1, 1101, []), (-2, ProblemLibrary.Of(1, Topic.Capture)[^1].Id, [])];
        foreach (var (page, start, eids) in cases)
            Assert.Equal(eids, player.Ask<F_GetExercisesListRequest, F_GetExercisesListResponse>(
                QIVWQ_GET_EXERCISES_LIST,
                new() { level = 1, knowledge_point = 1, page = page, start_eid = start, count = 2 }).exer.Select(problem => problem.exer.eid!.Value));
    }

    [Fact]
    public void Limits_end_at_midnight_and_neither_they_nor_locks_hold_for_members()
    {
        UseUp();
        Assert.Equal(
            ((int)FEE_FINISH_EXERCISES_COUNT_LIMIT, (int)FEE_EXERCISES_LOCK_LIMIT, (int)FEE_VIEW_ANSWER_ADWATCH, (int)FEE_CHALLENGE_COUNT_LIMIT),
            Results());
        service.PassDays(1);
        Assert.Equal((0, (int)FEE_EXERCISES_LOCK_LIMIT, 0, 0), Results());
        UseUp();
        service.Context.Memberships.Extend(player.Uid, MemberTier.Study, TimeSpan.FromDays(1));
        Assert.Equal((0, 0, 0, 0), Results());

        void UseUp()
        {
            foreach (var allowance in new[] { Allowance.Problems(service.Context), Allowance.Answers(service.Context), Allowance.Challenges(service.Context) })
                allowance.Use(player.Uid, allowance.PerDay);
        }

        (int?, int?, int?, int?) Results() =>
            (Check(1101), Check(5404), player.Ask<F_ViewAnswerRequest, F_ViewAnswerResponse>(QIVWQ_VIEW_ANSWER, new() { eid = 1101 }).result, Start().result);

        int? Check(int eid) => player.Ask<F_CheckExercisesRequest, F_CheckExercisesResponse>(QIVWQ_CHECK_EXERCISES, new() { eid = eid }).result;
    }

    [Fact]
    public void A_problem_counts_once_a_day_for_the_tasks_in_practice_and_in_the_tower()
    {
        var problem = ProblemLibrary.All.First(problem => problem.TowerId % LADData.IdsPerLevel == 1);
        for (var day = 0; day < 2; day++)
        {
            for (var time = 0; time < 2; time++)
            {
                player.Ask<F_FinishExercisesRequest, F_FinishExercisesResponse>(QIVWQ_FINISH_EXERCISES, new() { eid = problem.Id, is_right = (int)Attempt.Solved });
                player.Say(LdqsMessageID.MID_CS_SUBMIT_ANSWER, new Submitanswer { ques_id = problem.TowerId, stars = 3 });
                player.Hear<Submitanswerresp>(LdqsMessageID.MID_SC_SUBMIT_ANSWER);
            }
            Assert.Equal(1, service.Context.Deeds.Today(player.Uid, Deed.Problem));
            service.PassDays(1);
        }
    }

    [Fact]
    public void Only_the_first_report_of_the_problems_that_were_set_decides_a_challenge_and_counts()
    {
        var run = Start();
        int[] eids = [.. run.exercises.Select(problem => (int)problem.exer.eid!)];
        Assert.Equal((int)FEE_CHALLENGE_TOKEN_ERROR, Report([.. eids.Select(_ => eids[0])], right: 5).result);
        Assert.Equal(1, Report(eids, right: 3).challenge_result);
        Assert.Equal(1, Report(eids, right: 5).challenge_result);
        Assert.Equal(3, service.Context.Deeds.Today(player.Uid, Deed.Problem));
        // He was wrong at once with the first, and left before he saw the last.
        Assert.Equal(eids.SkipLast(1).Order(), Listed(ExerciseListType.TYPE_DID_EXERCISE).Order());
        Assert.Equal([eids[0]], Listed(ExerciseListType.TYPE_WRONG_EXERCISE));

        ReportChallengeResultResponse Report(int[] problems, int right)
        {
            var report = new ReportChallengeResultRequest { level = 1, time_s = run.time_s };
            report.finish_result.AddRange(problems.Select((eid, index) => new ChallengeFinishReulst
            {
                eid = eid,
                status = index > 0 && index <= right ? 1 : 2,
                consume_time_s = 1,
            }));
            return player.Ask<ReportChallengeResultRequest, ReportChallengeResultResponse>(QIVWQ_REPORT_CHALLENGE_RESULT, report);
        }
    }

    [Fact]
    public void An_answer_costs_coins_only_when_there_are_enough()
    {
        var wallet = service.Context.Wallet;
        wallet.TryTake(player.Uid, Asset.Coins, wallet.Balance(player.Uid, Asset.Coins) - 600, "test");
        Assert.Equal((0, (int)FEE_VIEW_ANSWER_MONEY_NOT_ENOUGH), (Buy(), Buy()));
        Assert.Equal(100, wallet.Balance(player.Uid, Asset.Coins));

        int? Buy() => player.Ask<F_MoneyViewAnswerRequest, F_MoneyViewAnswerResponse>(QIVWQ_MONEY_VIEW_ANSWER, new()).result;
    }

    [Fact]
    public void Problems_answered_alone_are_in_the_question_bank()
    {
        foreach (var (eid, attempt) in new[] { (1101, Attempt.Wrong), (1102, Attempt.Wrong), (1103, Attempt.Tried), (1102, Attempt.Solved) })
            player.Ask<F_FinishExercisesRequest, F_FinishExercisesResponse>(QIVWQ_FINISH_EXERCISES, new() { eid = eid, is_right = (int)attempt });
        Assert.Equal([1102, 1101], Listed(ExerciseListType.TYPE_DID_EXERCISE));
        Assert.Equal([1101], Listed(ExerciseListType.TYPE_WRONG_EXERCISE));
        Assert.Equal(2, Allowance.Problems(service.Context).Used(player.Uid));
    }

    [Fact]
    public void Shared_links_lead_to_pages()
    {
        Assert.Contains("黑先杀", Page("/aliveTrain/?eid=3401"));
        Assert.Contains("一星", Page($"/challenge/home?share_id={player.Uid}&share_time={Start().time_s}"));

        string Page(string link) => service.Wait(service.Http.GetStringAsync(service.Server.Address.Web + link, TestContext.Current.CancellationToken));
    }

    IEnumerable<int> Listed(ExerciseListType type) => player.Ask<GetExerciseByTypeRequest, GetExerciseByTypeResponse>(
        LDVSGameMessageID.LDVS_GET_EXERCISE_BY_TYPE, new() { type = (int)type }).question.Select(problem => (int)problem.eid!);

    ChallengeResponse Start() => player.Ask<ChallengeRequest, ChallengeResponse>(QIVWQ_CHALLENGE, new() { level = 1 });
}
