using System.Data.Common;
using Npgsql;

namespace Korvu.Server.Storage;

/// <summary>A database server of its own, for one or several nodes.</summary>
public sealed class PostgreSqlDatabase(string connectionString) : Database
{
    readonly NpgsqlDataSource source = NpgsqlDataSource.Create(connectionString);

    public override ValueTask DisposeAsync() => source.DisposeAsync();

    protected override async Task<DbConnection> ConnectAsync() => await source.OpenConnectionAsync();
}
