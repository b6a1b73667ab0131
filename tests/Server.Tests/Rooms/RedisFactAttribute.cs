/*
 * Skips a test unless some folder in PATH contains the redis-server program, which RedisServer
 * needs to start.
 */
namespace Korvu.Server.Tests.Rooms;

public sealed class RedisFactAttribute : FactAttribute
{
    public RedisFactAttribute()
    {
        var folders = Environment.GetEnvironmentVariable("PATH")?.Split(Path.PathSeparator) ?? [];
        if (!folders.Any(folder => File.Exists(Path.Combine(folder, "redis-server"))))
            Skip = "Redis is not installed.";
    }
}
