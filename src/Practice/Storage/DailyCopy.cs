using Microsoft.Data.Sqlite;

namespace Mochuan.Practice.Storage;

/// <summary>Has the database copied once a day, and when the service ends. Whoever has lost something by a damaged one is told at the next visit.</summary>
sealed class DailyCopy(PracticeContext practice)
{
    const double SecondsBetweenLooks = 20;

    /// <summary>A client that was answered too late has given up the connection by then, and hears it on the next one.</summary>
    const double SecondsToRead = 10;

    /// <summary>Stands for whoever comes first, where no account is left.</summary>
    const long Anybody = 0;

    Task copying = Task.CompletedTask;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("data losses", "CREATE TABLE data_losses (uid INTEGER PRIMARY KEY, kept_until INTEGER)");
        var copy = new DailyCopy(practice);
        if (practice.Database.File.IsReplaced)
            copy.NoteLoss();
        practice.World.Root.Repeat(SecondsBetweenLooks, SecondsBetweenLooks, copy.Look);
        practice.Gateway.Joined += copy.TellOfLoss;
    }

    /// <summary>What was done today is in the copy when the user comes back, and not only tomorrow.</summary>
    public static void MakeLast(PracticeContext practice) => Make(practice.Database.File, practice.Now);

    void Look()
    {
        if (!copying.IsCompleted)
            return;
        practice.Database.EmptyJournal();
        var (file, now) = (practice.Database.File, practice.Now);
        if (file.CopyTime?.Date != now.Date)
            copying = Task.Run(() => Make(file, now));
    }

    static void Make(DatabaseFile file, DateTimeOffset now)
    {
        try
        {
            file.Copy(now);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            ConsoleLog.Write(LogKind.Error, $"The database was not copied: {error.Message}");
        }
    }

    void NoteLoss()
    {
        foreach (var uid in practice.Accounts.All.Where(account => !account.IsHouse).Select(account => account.Uid).DefaultIfEmpty(Anybody))
            practice.Database.Run($"INSERT OR REPLACE INTO data_losses VALUES ({uid}, {practice.Database.File.CopyTime})");
    }

    void TellOfLoss(Session session)
    {
        foreach (var until in practice.Database.Query($"SELECT * FROM data_losses WHERE uid IN ({session.Uid}, {Anybody})", row => row.Time("kept_until")))
        {
            session.Tell(until.ToUnixTimeMilliseconds() == 0
                ? practice.Translate(session.Uid, "存档缺失或已损坏，也没有副本，以前的账号、对局和收支已丢失。")
                : practice.Translate(session.Uid, "存档缺失或已损坏，现已换成{0}的副本，此后的对局、聊天和收支已丢失。",
                    until.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)));
            practice.After(SecondsToRead, () =>
            {
                if (practice.Gateway.Find(session.Uid) == session)
                    practice.Database.Run($"DELETE FROM data_losses WHERE uid IN ({session.Uid}, {Anybody})");
            });
        }
    }
}
