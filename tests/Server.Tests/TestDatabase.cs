using Dapper;
using Npgsql;

namespace Korvu.Server.Tests;

/// <summary>Creates a new PostgreSQL database for one server, if the tests are configured to use PostgreSQL.</summary>
public static class TestDatabase
{
    public static async Task<string?> CreateAsync()
    {
        if (System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL") is not { Length: > 0 } server)
            return null;
        var name = $"korvu_{Guid.NewGuid():N}";
        await using var connection = new NpgsqlConnection(server);
        await connection.ExecuteAsync($"CREATE DATABASE {name}");
        return new NpgsqlConnectionStringBuilder(server) { Database = name }.ToString();
    }
}
