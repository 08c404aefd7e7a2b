namespace Mochuan.Online.Web;

/// <summary>How a player of a guessing game has played so far.</summary>
/// <param name="m_uid">The player.</param>
/// <param name="m_nWin">Games won in all.</param>
/// <param name="m_nLose">Games lost in all.</param>
/// <param name="m_nGradeWin">Won among the latest ones.</param>
/// <param name="m_nGradeLose">Lost among the latest ones.</param>
/// <param name="m_nOtherPlayerWin">Won against the opponent of this game.</param>
public sealed record CBetPlayerMatchInfo(
    long m_uid = 0, int m_nWin = 0, int m_nLose = 0, int m_nGradeWin = 0, int m_nGradeLose = 0, int m_nOtherPlayerWin = 0)
{
    const int Latest = 20;

    /// <summary>Reads "uid^won*lost^++-+*…^won"; whatever is damaged counts as 0.</summary>
    public static CBetPlayerMatchInfo ParseFrom(string str)
    {
        if (str.Split('^') is not [var uid, var games, var results, var against, ..])
            return new();
        var latest = results.Split('*') is [var marks, _, ..] ? marks.Take(Latest).ToList() : [];
        var (won, lost) = games.Split('*') is [var first, var second, ..] ? (first, second) : ("", "");
        return new(
            Numbers.Read<long>(uid) ?? 0, Number(won), Number(lost),
            latest.Count(mark => mark == '+'), latest.Count(mark => mark == '-'), Number(against));
    }

    static int Number(string text) => Numbers.Read<int>(text) ?? 0;
}
