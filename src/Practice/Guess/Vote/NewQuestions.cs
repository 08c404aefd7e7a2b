namespace Mochuan.Practice.Guess;

/// <summary>Questions that the vote room has never asked: those that come with the program come back after some hours, and their answers are known then.</summary>
public sealed class NewQuestions
{
    /// <summary>The recorded games have smaller numbers.</summary>
    const long FirstId = 100_000;

    const int Stock = 2;

    /// <summary>A question takes the engine half a second. Whoever has just come has other things to do than to vote.</summary>
    const double SecondsBeforeTheFirst = 60;

    /// <summary>Each round uses one up, in half a minute.</summary>
    const double SecondsBetweenLooks = 20;

    readonly PracticeContext practice;

    public NewQuestions(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("new questions", "CREATE TABLE new_questions (id INTEGER PRIMARY KEY, record TEXT, is_used INTEGER DEFAULT 0)");
    }

    /// <summary>From now on has some at hand.</summary>
    public void Begin() => practice.Games.WhileNobodyPlays(SecondsBeforeTheFirst, SecondsBetweenLooks, Play);

    /// <summary>Null while there is none. The one that was used last stays known: the next service may go on with it.</summary>
    public long? Take()
    {
        var id = practice.Database.Number($"SELECT min(id) FROM new_questions WHERE NOT is_used");
        if (id == 0)
            return null;
        practice.Database.Run($"DELETE FROM new_questions WHERE is_used");
        practice.Database.Run($"UPDATE new_questions SET is_used = 1 WHERE id = {id}");
        return id;
    }

    public string? Find(long id) => practice.Database.Query($"SELECT record FROM new_questions WHERE id = {id}", row => row.Text("record")).FirstOrDefault();

    async Task Play()
    {
        if (practice.Database.Number($"SELECT count(*) FROM new_questions WHERE NOT is_used") < Stock
            && await VoteGame.Play(practice.Engines, new Random(practice.Chance.Next())) is { } record)
            practice.Database.Run($"INSERT INTO new_questions (id, record) VALUES ((SELECT max(ifnull(max(id), 0) + 1, {FirstId}) FROM new_questions), {record})");
    }
}
