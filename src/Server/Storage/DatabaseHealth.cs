using Dapper;
using Microsoft.Extensions.Diagnostics.HealthChecks;

namespace Korvu.Server.Storage;

/// <summary>Checks whether the server can write to the database. On a full disk, only reading works.</summary>
public sealed class DatabaseHealth(Database database) : IHealthCheck
{
    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context,
        CancellationToken cancellationToken = default)
    {
        await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO SchemaVersions (ScriptName, Applied) VALUES ('health', CURRENT_TIMESTAMP);
            DELETE FROM SchemaVersions WHERE ScriptName = 'health';
            """));
        return HealthCheckResult.Healthy();
    }
}
