using System.Data.Common;
using Dapper;
using Npgsql;

namespace Korvu.Server.Storage;

/// <summary>A PostgreSQL database, for one or several servers.</summary>
public sealed class PostgreSqlDatabase : Database
{
    // More would not be faster. By default, PostgreSQL allows 100 for all servers together.
    const int MaxConnections = 20;

    // More than the number of different statements in the server.
    const int MaxPreparedStatements = 200;

    readonly NpgsqlDataSource source;

    public PostgreSqlDatabase(string settings)
    {
        var connectionSettings = new NpgsqlConnectionStringBuilder(settings);
        if (!connectionSettings.ShouldSerialize("Maximum Pool Size"))
            connectionSettings.MaxPoolSize = MaxConnections;
        if (!connectionSettings.ShouldSerialize("Max Auto Prepare"))
            connectionSettings.MaxAutoPrepare = MaxPreparedStatements;
        source = NpgsqlDataSource.Create(connectionSettings);
    }

    public override string CurrentTimeSql => "CAST(extract(epoch FROM clock_timestamp()) * 1000 AS BIGINT)";

    public override string SkipLockedSql => "FOR UPDATE SKIP LOCKED";

    public override string IsInArraySql(string array) => $"= ANY(@{array})";

    // The commit releases the lock. With synchronous_commit = off, the commit does not wait for the disk, so the next
    // transaction with the same key can start sooner.
    public override Task LockAndRelaxDurabilityAsync(DbConnection connection, string key) =>
        connection.ExecuteAsync(
            "SET LOCAL synchronous_commit = off; SELECT pg_advisory_xact_lock(hashtext(@key))", new { key });

    /// <summary>Several servers may start at the same time. A lock lets only one of them update the tables.</summary>
    public override async Task UpdateTablesAsync()
    {
        await using var lockConnection = await source.OpenConnectionAsync();
        await lockConnection.ExecuteAsync("SELECT pg_advisory_lock(5150)");
        await base.UpdateTablesAsync();
        await lockConnection.ExecuteAsync("SELECT pg_advisory_unlock(5150)");
    }

    public override ValueTask DisposeAsync() => source.DisposeAsync();

    protected override async Task<DbConnection> ConnectAsync() => await source.OpenConnectionAsync();
}
