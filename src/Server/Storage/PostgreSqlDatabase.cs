using System.Data.Common;
using Dapper;
using Npgsql;

namespace Korvu.Server.Storage;

/// <summary>A PostgreSQL database, for one or several servers.</summary>
public sealed class PostgreSqlDatabase : Database
{
    // PostgreSQL allows 100 connections by default, and more than a few would not make it faster.
    const int Connections = 20;

    // More than the number of different statements in the server.
    const int PreparedStatements = 200;

    readonly NpgsqlDataSource source;

    public PostgreSqlDatabase(string settings)
    {
        var connection = new NpgsqlConnectionStringBuilder(settings);
        if (!connection.ShouldSerialize("Maximum Pool Size"))
            connection.MaxPoolSize = Connections;
        if (!connection.ShouldSerialize("Max Auto Prepare"))
            connection.MaxAutoPrepare = PreparedStatements;
        source = NpgsqlDataSource.Create(connection);
    }

    public override string CurrentTimeSql => "CAST(extract(epoch FROM clock_timestamp()) * 1000 AS BIGINT)";

    public override string SkipLocked => "FOR UPDATE SKIP LOCKED";

    public override string IsIn(string array) => $"= ANY(@{array})";

    // Does not wait for the disk, because all following transactions would wait as well. After a crash this data is
    // worthless anyway.
    public override Task LockAsync(DbConnection connection, string turn) =>
        connection.ExecuteAsync(
            "SET LOCAL synchronous_commit = off; SELECT pg_advisory_xact_lock(hashtext(@turn))", new { turn });

    /// <summary>Only one server at a time, because several may start together.</summary>
    public override async Task PrepareAsync()
    {
        await using var turn = await source.OpenConnectionAsync();
        await turn.ExecuteAsync("SELECT pg_advisory_lock(5150)");
        await base.PrepareAsync();
        await turn.ExecuteAsync("SELECT pg_advisory_unlock(5150)");
    }

    public override ValueTask DisposeAsync() => source.DisposeAsync();

    protected override async Task<DbConnection> ConnectAsync() => await source.OpenConnectionAsync();
}
