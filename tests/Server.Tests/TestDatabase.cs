using Dapper;
using Npgsql;

namespace Korvu.Server.Tests;

public static class TestDatabase
{
    /// <summary>
    /// Creates a PostgreSQL database and returns its connection string. Returns null if KORVU_TEST_POSTGRESQL is not
    /// set, because the tests then use SQLite.
    /// </summary>
    public static async Task<string?> CreateAsync()
    {
        if (System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL") is not { Length: > 0 } connectionString)
            return null;
        var name = $"korvu_{Guid.NewGuid():N}";
        await using var connection = new NpgsqlConnection(connectionString);
        await connection.ExecuteAsync($"CREATE DATABASE {name}");
        return new NpgsqlConnectionStringBuilder(connectionString) { Database = name }.ToString();
    }
}
