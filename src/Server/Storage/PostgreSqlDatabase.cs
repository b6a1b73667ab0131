using System.Data.Common;
using Dapper;
using Npgsql;

namespace Korvu.Server.Storage;

/// <summary>A database server of its own, for one or several nodes.</summary>
public sealed class PostgreSqlDatabase : Database
{
    // PostgreSQL takes 100 connections unless told otherwise, and more than a few at once make it no faster.
    const int Connections = 20;

    // As many different statements as the server has, and some more.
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

    public override string Clock => "CAST(extract(epoch FROM clock_timestamp()) * 1000 AS BIGINT)";

    public override string SkipLocked => "FOR UPDATE SKIP LOCKED";

    public override string IsIn(string array) => $"= ANY(@{array})";

    // The others would wait for the disk as well. What is lost with it when the power fails is of no use after that.
    public override Task TakeTurnAsync(DbConnection connection, string turn) =>
        connection.ExecuteAsync("SET LOCAL synchronous_commit = off; SELECT pg_advisory_xact_lock(hashtext(@turn))", new { turn });

    /// <summary>One node at a time: several may start at once.</summary>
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
