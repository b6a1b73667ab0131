using System.Collections.Concurrent;
using System.Data.Common;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Korvu.Server.Storage;

/// <summary>Only one server can use this database.</summary>
public sealed class SqliteDatabase : Database
{
    readonly string connectionString;
    readonly ConcurrentStack<DbConnection> idleConnections = [];

    // SQLite allows only one writer at a time. Without RunContinuationsAsynchronously, the code after an awaited write
    // would run in this queue and delay the next write.
    readonly TaskFactory writeQueue = new(
        CancellationToken.None, TaskCreationOptions.HideScheduler | TaskCreationOptions.RunContinuationsAsynchronously,
        TaskContinuationOptions.None, new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public SqliteDatabase(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // The file contains personal data, so other users of the machine may not read it.
        if (!OperatingSystem.IsWindows())
        {
            File.Open(path, FileMode.OpenOrCreate).Dispose();
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        // The driver's own pooling is slower and loses the PRAGMA settings of a connection.
        connectionString = new SqliteConnectionStringBuilder
        {
            DataSource = path, ForeignKeys = true, Pooling = false,
        }.ToString();
    }

    public override string CurrentTimeSql => "CAST(unixepoch('subsec') * 1000 AS INTEGER)";

    // SQLite does not lock single rows.
    public override string ForUpdateSkipLockedSql => "";

    public override string InArraySql(string parameterName) => $"IN @{parameterName}";

    // No lock is needed, because writes never overlap.
    public override Task LockAsync(DbConnection connection, string key) => Task.CompletedTask;

    public override async ValueTask DisposeAsync()
    {
        while (idleConnections.TryPop(out var connection))
            await connection.DisposeAsync();
    }

    protected override async Task<DbConnection> ConnectAsync()
    {
        if (idleConnections.TryPop(out var idleConnection))
            return idleConnection;
        var connection = new SqliteConnection(connectionString);
        await connection.OpenAsync();
        // With synchronous = NORMAL, a power failure may lose the latest changes, but a crash of the server does not.
        await connection.ExecuteAsync(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 10000");
        return connection;
    }

    protected override ValueTask ReleaseAsync(DbConnection connection)
    {
        idleConnections.Push(connection);
        return ValueTask.CompletedTask;
    }

    protected override Task<T> ScheduleWriteAsync<T>(Func<Task<T>> write) =>
        writeQueue.StartNew(() => write().GetAwaiter().GetResult());
}
