using Dapper;
using Npgsql;

namespace Korvu.Server.Tests;

/// <summary>A new PostgreSQL database for one server, where the tests are told of a PostgreSQL.</summary>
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
