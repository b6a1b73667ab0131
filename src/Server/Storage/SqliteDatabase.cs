using System.Collections.Concurrent;
using System.Data.Common;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Korvu.Server.Storage;

/// <summary>A database file in the data folder, for a single server.</summary>
public sealed class SqliteDatabase : Database
{
    readonly string connectionString;

    // Connections are reused. The driver could do this as well, but it is slower and discards their settings.
    readonly ConcurrentStack<DbConnection> idleConnections = [];

    // SQLite allows only one writer at a time, so all changes run one after the other. Callers continue on other
    // threads, so that they cannot delay the next change.
    readonly TaskFactory writeQueue = new(
        CancellationToken.None, TaskCreationOptions.HideScheduler | TaskCreationOptions.RunContinuationsAsynchronously,
        TaskContinuationOptions.None, new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public SqliteDatabase(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // The file contains personal data, so other users of the machine may not read it. SQLite gives its additional
        // files the same permissions.
        if (!OperatingSystem.IsWindows())
        {
            File.Open(file, FileMode.OpenOrCreate).Dispose();
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        connectionString = new SqliteConnectionStringBuilder
        {
            DataSource = file, ForeignKeys = true, Pooling = false,
        }.ToString();
    }

    public override string CurrentTimeSql => "CAST(unixepoch('subsec') * 1000 AS INTEGER)";

    // There is only one writer at a time, so no row is ever locked by others.
    public override string SkipLockedSql => "";

    public override string IsInSql(string array) => $"IN @{array}";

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
        // With the write-ahead log (WAL), changes do not wait for the disk, but still survive a crash of the server.
        await connection.ExecuteAsync(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 10000");
        return connection;
    }

    protected override ValueTask ReleaseAsync(DbConnection connection)
    {
        idleConnections.Push(connection);
        return ValueTask.CompletedTask;
    }

    protected override Task<T> RunTransactionAsync<T>(Func<Task<T>> transact) =>
        writeQueue.StartNew(() => transact().GetAwaiter().GetResult());
}
