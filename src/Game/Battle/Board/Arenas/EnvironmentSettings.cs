namespace Korvu.Environment;

/// <summary>The arenas and the cameras that show them. The place in the list is what a room agrees on.</summary>
public sealed class EnvironmentSettings
{
    public Template[] environments = [];

    /// <summary>An arena whose kind replaces every other while it is set.</summary>
    public Template? debugEnvironment;

    public Template cameraPrefab = null!;
    public Template targetingCameraPrefab = null!;

    /// <summary>Width and height of the part of the board that has to stay in view.</summary>
    public Vector2 aspectRatioReference;

    public int GetRandomEnvironment() => Random.Shared.Next(environments.Length);
}
