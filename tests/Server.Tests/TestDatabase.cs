using Dapper;
using Npgsql;

namespace Korvu.Server.Tests;

public static class TestDatabase
{
    /// <summary>Returns the connection string of a new PostgreSQL database, or null if the tests use SQLite.</summary>
    public static async Task<string?> CreatePostgreSqlIfEnabledAsync()
    {
        if (System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL") is not { Length: > 0 } connectionString)
            return null;
        var databaseName = $"korvu_{Guid.NewGuid():N}";
        await using var connection = new NpgsqlConnection(connectionString);
        await connection.ExecuteAsync($"CREATE DATABASE {databaseName}");
        return new NpgsqlConnectionStringBuilder(connectionString) { Database = databaseName }.ToString();
    }
}
