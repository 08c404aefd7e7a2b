using proto.game_ldvs_record;

namespace Mochuan.Client.Features.Lad;

/// <summary>One list of the question bank, as far as its pages have come.</summary>
public sealed class QuestionList
{
    public const int countOfPage = 20;

    public List<QuestionInfo> Questions { get; } = [];

    public bool HasMore { get; private set; }

    public int NextPage => Questions.Count / countOfPage + 1;

    /// <summary>A page takes the place of what stood there and behind it. A number below 1 means the first.</summary>
    public void AddPage(int page, List<QuestionInfo> questions)
    {
        var start = (int)Math.Clamp((page - 1L) * countOfPage, 0, Questions.Count);
        Questions.RemoveRange(start, Questions.Count - start);
        Questions.AddRange(questions);
        HasMore = questions.Count >= countOfPage;
    }
}
