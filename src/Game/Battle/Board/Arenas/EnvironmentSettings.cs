namespace Korvu.Environment;

/// <summary>All arenas and the camera settings. Rooms refer to an arena by its index in the list.</summary>
public sealed class EnvironmentSettings
{
    public Template[] environments = [];

    /// <summary>If set, this arena always replaces the selected arena.</summary>
    public Template? debugEnvironment;

    public Template cameraPrefab = null!;
    public Template targetingCameraPrefab = null!;

    /// <summary>The size of the area that always has to be visible.</summary>
    public Vector2 aspectRatioReference;

    public int GetRandomEnvironment() => Random.Shared.Next(environments.Length);
}
