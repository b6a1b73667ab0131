using Dapper;
using Microsoft.Extensions.Diagnostics.HealthChecks;

namespace Korvu.Server.Storage;

/// <summary>Whether the database still takes what players do. A full disk can be read from, and yet nobody can be served.</summary>
public sealed class DatabaseHealth(Database database) : IHealthCheck
{
    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context, CancellationToken cancellationToken = default)
    {
        // Nobody ever sees the row, and yet it has to be written.
        await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO SchemaVersions (ScriptName, Applied) VALUES ('health', CURRENT_TIMESTAMP);
            DELETE FROM SchemaVersions WHERE ScriptName = 'health';
            """));
        return HealthCheckResult.Healthy();
    }
}
