using System.Collections.Concurrent;
using System.Data.Common;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Korvu.Server.Storage;

/// <summary>One file in the data folder, for a player at home or a single machine.</summary>
public sealed class SqliteDatabase : Database
{
    readonly string connectionString;

    // Kept open here: the driver's own pool is one lock for all, and forgets what a connection was told.
    readonly ConcurrentStack<DbConnection> idle = [];

    // The file takes one writer at a time. In this queue the next one follows on the same thread; with a lock it would
    // hold everybody up until a thread is free. Whoever waited for his change goes on elsewhere, since he may block.
    readonly TaskFactory writer = new(
        CancellationToken.None, TaskCreationOptions.HideScheduler | TaskCreationOptions.RunContinuationsAsynchronously,
        TaskContinuationOptions.None, new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public SqliteDatabase(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // It holds what players own and call themselves. The files that the driver puts beside it follow its example.
        if (!OperatingSystem.IsWindows())
        {
            File.Open(file, FileMode.OpenOrCreate).Dispose();
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        connectionString = new SqliteConnectionStringBuilder { DataSource = file, ForeignKeys = true, Pooling = false }.ToString();
    }

    public override string Clock => "CAST(unixepoch('subsec') * 1000 AS INTEGER)";

    // The file has one writer at a time, so nobody can be in the way.
    public override string SkipLocked => "";

    public override string IsIn(string array) => $"IN @{array}";

    public override Task TakeTurnAsync(DbConnection connection, string turn) => Task.CompletedTask;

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
        // With the write-ahead log a killed process loses nothing that was committed, also without waiting for the disk.
        await connection.ExecuteAsync("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 10000");
        return connection;
    }

    protected override ValueTask ReleaseAsync(DbConnection connection)
    {
        idle.Push(connection);
        return ValueTask.CompletedTask;
    }

    protected override Task<T> InTurnAsync<T>(Func<Task<T>> transact) => writer.StartNew(() => transact().GetAwaiter().GetResult());
}
