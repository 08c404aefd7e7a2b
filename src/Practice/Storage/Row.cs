using Microsoft.Data.Sqlite;

namespace Mochuan.Practice.Storage;

/// <summary>One row of a query, read by column name. NULL reads as 0 or empty.</summary>
public readonly struct Row(SqliteDataReader reader)
{
    public long Long(string column) => reader[column] as long? ?? 0;

    public int Int(string column) => (int)Long(column);

    public double Double(string column) => reader[column] as double? ?? 0;

    public bool Bool(string column) => Long(column) != 0;

    public string Text(string column) => reader[column] as string ?? "";

    public byte[] Bytes(string column) => reader[column] as byte[] ?? [];

    /// <summary>Times are stored as Unix milliseconds and read as local time.</summary>
    public DateTimeOffset Time(string column) => DateTimeOffset.FromUnixTimeMilliseconds(Long(column)).ToLocalTime();
}
