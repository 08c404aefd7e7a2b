using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>A published problem, a bounty on one of the library or a request for a solution: what a link leads to.</summary>
public sealed record LADMake(ShareQuestionType type, uint item_id, string sgf_data, int reward_quorum, ulong reward_amount)
{
    public static LADMake Of(MakeQuestionItem item) =>
        new(ShareQuestionType.SQT_MAKE_QUESTION_T, item.id ?? 0, ProblemText.Of(item.sgf_data), item.reward_quorum ?? 0, item.reward_amount ?? 0);

    public static LADMake Of(PSQuestionItem item) =>
        new(ShareQuestionType.SQT_PHOTOGRAPH_SOLVE_QUESTION_T, item.id ?? 0, ProblemText.Of(item.sgf_data), reward_quorum: 0, reward_amount: 0);

    public static LADMake Of(QBQuestionItem item) =>
        new(ShareQuestionType.SQT_QUESTION_BANK_T, item.id ?? 0, ProblemText.Of(item.sgf_data), item.reward_quorum ?? 0, item.reward_amount ?? 0);
}
