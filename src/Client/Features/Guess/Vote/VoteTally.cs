using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>The votes for one letter.</summary>
public sealed class VoteTally
{
    public ChoiceVoteSummary Summary { get; set; } = new();

    public List<UserVoteItem> Votes { get; set; } = [];

    /// <summary>The largest first; the user's own votes lead as one.</summary>
    public List<UserVoteItem> InDisplayOrder(long self)
    {
        var shown = Votes.Where(vote => vote.uid != self).OrderByDescending(vote => vote.ticket).ToList();
        if (Votes.FindAll(vote => vote.uid == self) is [var first, ..] own)
            shown.Insert(0, new() { uid = self, nickname = first.nickname, englishname = first.englishname, ticket = own.Sum(vote => vote.ticket) });
        return shown;
    }
}
