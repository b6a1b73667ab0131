using Dapper;
using Microsoft.Extensions.Diagnostics.HealthChecks;

namespace Korvu.Server.Storage;

/// <summary>Whether the database answers. Without it nobody can be served.</summary>
public sealed class DatabaseHealth(Database database) : IHealthCheck
{
    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context, CancellationToken cancellationToken = default)
    {
        await database.ReadAsync(connection => connection.ExecuteScalarAsync<int>("SELECT 1"));
        return HealthCheckResult.Healthy();
    }
}
