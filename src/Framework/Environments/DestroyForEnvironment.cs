namespace Quorvell.Environment;

/// <summary>
/// Destroys its object if the current environment, for example "Production", is one of the
/// <see cref="DestroyForEnvironments"/>. Currently unused.
/// </summary>
public sealed class DestroyForEnvironment : Component
{
    string[] destroyForEnvironments = [];

    [AllowNull]
    public IReadOnlyList<string> DestroyForEnvironments
    {
        get => destroyForEnvironments;
        set => destroyForEnvironments = [.. value ?? []];
    }

    protected override void OnEnable()
    {
        if (!EnvironmentSettings.EnsureInstance())
            QVLog.Error("Unable to load environment settings to test for object removal");
        else if (destroyForEnvironments.Contains(EnvironmentSettings.Name))
            Object.Destroy();
    }
}
