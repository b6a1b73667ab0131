using System.Collections.Concurrent;
using System.Data.Common;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Korvu.Server.Storage;

/// <summary>A file in the data folder, for a single server.</summary>
public sealed class SqliteDatabase : Database
{
    readonly string connectionString;

    // Connections are reused here, because the driver's own pool is slower and discards their settings.
    readonly ConcurrentStack<DbConnection> idle = [];

    // The file allows only one writer at a time. In this queue, the next change starts on the same thread without
    // waiting for a free one. Callers continue on other threads, because they might block.
    readonly TaskFactory writer = new(
        CancellationToken.None, TaskCreationOptions.HideScheduler | TaskCreationOptions.RunContinuationsAsynchronously,
        TaskContinuationOptions.None, new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public SqliteDatabase(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // The file contains personal data, so only this user may read it. The driver's additional files get the same
        // permissions.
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
    public override string SkipLocked => "";

    public override string IsIn(string array) => $"IN @{array}";

    public override Task LockAsync(DbConnection connection, string key) => Task.CompletedTask;

    public override async ValueTask DisposeAsync()
    {
        while (idle.TryPop(out var connection))
            await connection.DisposeAsync();
    }

    protected override async Task<DbConnection> ConnectAsync()
    {
        if (idle.TryPop(out var open))
            return open;
        var connection = new SqliteConnection(connectionString);
        await connection.OpenAsync();
        // With the write-ahead log, committed changes survive a crash of the process without waiting for the disk.
        await connection.ExecuteAsync(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 10000");
        return connection;
    }

    protected override ValueTask ReleaseAsync(DbConnection connection)
    {
        idle.Push(connection);
        return ValueTask.CompletedTask;
    }

    protected override Task<T> RunWriteAsync<T>(Func<Task<T>> transact) =>
        writer.StartNew(() => transact().GetAwaiter().GetResult());
}
