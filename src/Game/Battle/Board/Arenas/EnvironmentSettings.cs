namespace Korvu.Environment;

/// <summary>All arenas and their cameras. A match stores only the index of its arena.</summary>
public sealed class EnvironmentSettings
{
    public Template[] environments = [];

    /// <summary>If set, this arena always replaces the selected arena.</summary>
    public Template? debugEnvironment;

    public Template cameraPrefab = null!;
    public Template targetingCameraPrefab = null!;

    /// <summary>The size of the part of the arena that must be visible on every screen.</summary>
    public Vector2 aspectRatioReference;

    public int GetRandomEnvironment() => Random.Shared.Next(environments.Length);
}
