namespace Mochuan.Practice.Problems;

/// <summary>The answers to the library's problems that a user may see, wherever the problem is met: what was once open stays so everywhere.</summary>
sealed class OpenAnswers
{
    readonly PracticeContext practice;

    public OpenAnswers(PracticeContext practice)
    {
        this.practice = practice;
        Allowance = Allowance.Answers(practice);
        practice.Database.Define("exercise answers",
            "CREATE TABLE exercise_answers (uid INTEGER, eid INTEGER, is_open INTEGER, PRIMARY KEY (uid, eid))",
            "INSERT OR REPLACE INTO exercise_answers SELECT uid, eid, 1 FROM question_bank WHERE viewed");
    }

    /// <summary>Of answers that cost nothing.</summary>
    public Allowance Allowance { get; }

    public List<int> Of(long uid) => practice.Database.Query($"SELECT eid FROM exercise_answers WHERE uid = {uid} AND is_open", row => row.Int("eid"));

    /// <summary>Uses up one of today's free answers, unless this one is open already. False when none is left.</summary>
    public bool TryOpen(long uid, long? problem)
    {
        if (practice.Database.Number($"SELECT is_open FROM exercise_answers WHERE uid = {uid} AND eid = {problem}") > 0)
            return true;
        var isOpen = Allowance.TryUse(uid);
        Note(uid, problem, isOpen);
        return isOpen;
    }

    public void Open(long uid, long? problem) => Note(uid, problem, isOpen: true);

    /// <summary>The one that was refused last.</summary>
    public void OpenRefused(long uid) => practice.Database.Run($"""
        UPDATE exercise_answers SET is_open = 1 WHERE rowid = (SELECT max(rowid) FROM exercise_answers WHERE uid = {uid} AND NOT is_open)
        """);

    void Note(long uid, long? problem, bool isOpen) =>
        practice.Database.Run($"INSERT OR REPLACE INTO exercise_answers VALUES ({uid}, {problem}, {isOpen})");
}
