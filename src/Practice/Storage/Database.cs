using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Mochuan.Practice.Storage;

/// <summary>Everything that the service remembers, in one SQLite file.</summary>
/// <remarks>SQL is written as an interpolated string. Each hole becomes a parameter, so no value can change a statement.</remarks>
public sealed class Database : IDisposable
{
    public const string FileName = "practice.db";

    readonly SqliteConnection connection;
    readonly List<Action> afterCommit = [];
    int depth;

    /// <summary>Opens the file in the private folder of the current world.</summary>
    public Database()
    {
        var file = Path.Combine(Directory.CreateDirectory(World.Current.Folders.Private).FullName, FileName);
        CreateForOwnerOnly(file);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ConnectionString);
        connection.Open();
        // Each commit waits some milliseconds for the disk: what was confirmed outlives a loss of power, too.
        Execute("PRAGMA synchronous = FULL; PRAGMA journal_mode = WAL");
        Execute("CREATE TABLE IF NOT EXISTS schema_steps (feature TEXT PRIMARY KEY, done INTEGER NOT NULL)");
    }

    /// <summary>Changes were undone: whoever keeps rows in memory reads them again.</summary>
    public event Action? RolledBack;

    /// <summary>Runs those of a feature's schema steps that this file has not had yet. A released step is never edited: add another.</summary>
    public void Define(string feature, params string[] steps) => Transact(() =>
    {
        var done = (int)Number($"SELECT done FROM schema_steps WHERE feature = {feature}");
        if (done >= steps.Length)
            return;
        foreach (var step in steps[done..])
            Execute(step);
        Run($"INSERT OR REPLACE INTO schema_steps VALUES ({feature}, {steps.Length})");
    });

    /// <summary>Returns the number of rows changed.</summary>
    public int Run(FormattableString sql)
    {
        using var command = Command(sql);
        return command.ExecuteNonQuery();
    }

    /// <summary>The first value of the first row; 0 when there is none.</summary>
    public long Number(FormattableString sql)
    {
        using var command = Command(sql);
        return command.ExecuteScalar() as long? ?? 0;
    }

    public List<T> Query<T>(FormattableString sql, Func<Row, T> read)
    {
        using var command = Command(sql);
        using var reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(new Row(reader)));
        return rows;
    }

    /// <summary>Keeps all that the work writes and sends, or nothing if it throws. Transactions may be nested.</summary>
    public void Transact(Action work)
    {
        var earlier = afterCommit.Count;
        Execute("SAVEPOINT work");
        depth++;
        try
        {
            work();
            Execute("RELEASE work");
        }
        catch
        {
            afterCommit.RemoveRange(earlier, afterCommit.Count - earlier);
            // On a full disk SQLite has rolled back by itself.
            if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
                Execute("ROLLBACK TO work; RELEASE work");
            RolledBack?.Invoke();
            throw;
        }
        finally
        {
            depth--;
        }
        if (depth > 0)
            return;
        Action[] due = [.. afterCommit];
        afterCommit.Clear();
        Array.ForEach(due, World.Guard);
    }

    /// <summary>Runs asynchronous work, in one transaction up to its first wait.</summary>
    public Task<T> TransactUntilAwait<T>(Func<Task<T>> work)
    {
        Task<T> task = null!;
        Transact(() =>
        {
            task = work();
            if (task.IsFaulted)
                task.GetAwaiter().GetResult();
        });
        return task;
    }

    /// <summary>Runs the action once the open transaction is committed, and at once outside of one.</summary>
    public void AfterCommit(Action action)
    {
        if (depth > 0)
            afterCommit.Add(action);
        else
            action();
    }

    public void Dispose() => connection.Dispose();

    static void CreateForOwnerOnly(string file)
    {
        if (OperatingSystem.IsWindows() || File.Exists(file))
            return;
        var options = new FileStreamOptions
        {
            Mode = FileMode.CreateNew,
            Access = FileAccess.Write,
            UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite,
        };
        File.Open(file, options).Dispose();
    }

    void Execute(string sql)
    {
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }

    SqliteCommand Command(FormattableString sql)
    {
        var command = connection.CreateCommand();
        var names = new object[sql.ArgumentCount];
        for (var index = 0; index < names.Length; index++)
            names[index] = command.Parameters.AddWithValue($"$p{index}", Stored(sql.GetArgument(index))).ParameterName;
        command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
        return command;
    }

    static object Stored(object? value) => value switch
    {
        null => DBNull.Value,
        DateTimeOffset time => time.ToUnixTimeMilliseconds(),
        Enum choice => Convert.ToInt64(choice, CultureInfo.InvariantCulture),
        _ => value,
    };
}
