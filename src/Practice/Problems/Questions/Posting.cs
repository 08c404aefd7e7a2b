using proto;

namespace Mochuan.Practice.Problems;

/// <summary>What a user has posted: a problem of their own, a bounty on one of the library, or a position to be solved.</summary>
/// <param name="Question">The library problem's id, or 0.</param>
sealed record Posting(long Id, ShareQuestionType Kind, long Author, int Question, string Sgf, int Quorum, long Amount, int Time, int Answers)
{
    public byte[] Text => Encoding.UTF8.GetBytes(Sgf);

    public bool IsOver => Answers >= Quorum;

    /// <summary>What the next right answer earns: equal shares, and the last takes what does not divide.</summary>
    public long NextShare => IsOver ? 0 : Amount / Quorum + (Answers == Quorum - 1 ? Amount % Quorum : 0);
}
