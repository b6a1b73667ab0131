namespace Korvu.Environment;

/// <summary>The arenas for matches, and their cameras.</summary>
public sealed class EnvironmentSettings
{
    public Template[] environments = [];

    /// <summary>If set, all matches take place in this arena.</summary>
    public Template? debugEnvironment;

    public Template cameraPrefab = null!;
    public Template targetingCameraPrefab = null!;

    /// <summary>The size, in world units, of the part of the arena that must be visible on every screen.</summary>
    public Vector2 aspectRatioReference;

    public int GetRandomEnvironment() => Random.Shared.Next(environments.Length);
}
