namespace Korvu.Server.Tests.Rooms;

/// <summary>Marks a test that needs Redis. It is skipped if Redis is not installed.</summary>
public sealed class RedisFactAttribute : FactAttribute
{
    public RedisFactAttribute()
    {
        var folders = Environment.GetEnvironmentVariable("PATH")?.Split(Path.PathSeparator) ?? [];
        if (!folders.Any(folder => File.Exists(Path.Combine(folder, "redis-server"))))
            Skip = "Redis is not installed.";
    }
}
