using Microsoft.Data.Sqlite;

namespace Mochuan.Practice.Storage;

/// <summary>The database's file and its copy. A damaged file is put aside, and the copy takes its place.</summary>
sealed class DatabaseFile(string path)
{
    readonly Lock copying = new();

    string CopyPath => Path.ChangeExtension(path, "copy.db");

    /// <summary>The time of the copy, in local time; null when there is none.</summary>
    public DateTimeOffset? CopyTime => File.Exists(CopyPath) ? new DateTimeOffset(File.GetLastWriteTime(CopyPath)) : null;

    /// <summary>The file that was there was damaged, and has been replaced.</summary>
    public bool IsReplaced { get; private set; }

    public SqliteConnection Open()
    {
        if (!File.Exists(path))
        {
            CreateForOwnerOnly(path);
            return Connect();
        }
        var connection = Connect();
        // A new database has its first page at once, so an empty file has been emptied.
        if (new FileInfo(path).Length > 0 && IsWhole(connection))
            return connection;
        connection.Dispose();
        Replace();
        return Connect();
    }

    /// <summary>Makes a new copy beside the old one, which it replaces when it is whole. Runs on any thread, while the service works.</summary>
    public void Copy(DateTimeOffset time)
    {
        using var only = copying.EnterScope();
        var next = Path.ChangeExtension(path, "next.db");
        File.Delete(next);
        CreateForOwnerOnly(next);
        using (var source = Connect())
        using (var command = new SqliteCommand("VACUUM INTO $next", source))
        {
            command.Parameters.AddWithValue("$next", next);
            command.ExecuteNonQuery();
        }
        using (var written = File.OpenHandle(next, access: FileAccess.ReadWrite))
            RandomAccess.FlushToDisk(written);
        File.SetLastWriteTime(next, time.LocalDateTime);
        File.Move(next, CopyPath, overwrite: true);
    }

    void Replace()
    {
        var aside = Path.ChangeExtension(path, FormattableString.Invariant($"damaged-{World.Current.Now:yyyyMMdd-HHmmss}.db"));
        var next = CopyTime is { } time ? $"the copy of {time}" : "a new one";
        ConsoleLog.Write(LogKind.Error, $"The database is damaged. It is kept as {aside}; the service goes on with {next}.");
        foreach (var end in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + end))
                File.Move(path + end, aside + end, overwrite: true);
        if (CopyTime is null)
            CreateForOwnerOnly(path);
        else
            File.Copy(CopyPath, path);
        IsReplaced = true;
    }

    SqliteConnection Connect()
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ConnectionString);
        connection.Open();
        return connection;
    }

    /// <summary>False for a file that is damaged; one that cannot be read just now throws.</summary>
    static bool IsWhole(SqliteConnection connection)
    {
        const int corrupt = 11, notADatabase = 26;
        using var command = new SqliteCommand("PRAGMA quick_check(1)", connection);
        try
        {
            return command.ExecuteScalar() is "ok";
        }
        catch (SqliteException error) when (error.SqliteErrorCode is corrupt or notADatabase)
        {
            return false;
        }
    }

    static void CreateForOwnerOnly(string file)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Open(file, options).Dispose();
    }
}
