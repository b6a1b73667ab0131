using System.Data.Common;
using Dapper;
using Npgsql;

namespace Korvu.Server.Storage;

public sealed class PostgreSqlDatabase : Database
{
    // PostgreSQL allows 100 connections by default, and several servers may share them.
    const int DefaultMaxConnections = 20;

    const int DefaultMaxPreparedStatements = 200;

    readonly NpgsqlDataSource source;

    public PostgreSqlDatabase(string settings)
    {
        var connectionSettings = new NpgsqlConnectionStringBuilder(settings);
        var hasMaxPoolSize = connectionSettings.ShouldSerialize("Maximum Pool Size");
        if (!hasMaxPoolSize)
            connectionSettings.MaxPoolSize = DefaultMaxConnections;
        var hasMaxAutoPrepare = connectionSettings.ShouldSerialize("Max Auto Prepare");
        if (!hasMaxAutoPrepare)
            connectionSettings.MaxAutoPrepare = DefaultMaxPreparedStatements;
        source = NpgsqlDataSource.Create(connectionSettings);
    }

    public override string CurrentTimeSql => "CAST(extract(epoch FROM clock_timestamp()) * 1000 AS BIGINT)";

    public override string ForUpdateSkipLockedSql => "FOR UPDATE SKIP LOCKED";

    public override string InArraySql(string parameterName) => $"= ANY(@{parameterName})";

    public override Task LockAsync(DbConnection connection, string key) =>
        connection.ExecuteAsync(
            // The commit does not wait for the disk, so that it releases the lock sooner. A crash right afterwards
            // may lose the changes.
            "SET LOCAL synchronous_commit = off; SELECT pg_advisory_xact_lock(hashtext(@key))", new { key });

    public override async Task ApplyMigrationsAsync()
    {
        const int lockId = 5150;
        // Several servers may start at the same time.
        await using var lockConnection = await source.OpenConnectionAsync();
        await lockConnection.ExecuteAsync($"SELECT pg_advisory_lock({lockId})");
        await base.ApplyMigrationsAsync();
        await lockConnection.ExecuteAsync($"SELECT pg_advisory_unlock({lockId})");
    }

    public override ValueTask DisposeAsync() => source.DisposeAsync();

    protected override async Task<DbConnection> ConnectAsync() => await source.OpenConnectionAsync();
}
