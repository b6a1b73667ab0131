using Dapper;
using Microsoft.Extensions.Diagnostics.HealthChecks;

namespace Korvu.Server.Storage;

/// <summary>
/// Checks whether the database can be written to. With a full disk it can still be read, but the server cannot work.
/// </summary>
public sealed class DatabaseHealth(Database database) : IHealthCheck
{
    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context,
        CancellationToken cancellationToken = default)
    {
        // The row is deleted immediately, but it has to be written.
        await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO SchemaVersions (ScriptName, Applied) VALUES ('health', CURRENT_TIMESTAMP);
            DELETE FROM SchemaVersions WHERE ScriptName = 'health';
            """));
        return HealthCheckResult.Healthy();
    }
}
