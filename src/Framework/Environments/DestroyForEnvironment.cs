/*
 * Removes its object on enabling if the name of the current environment is in the list.
 */
namespace Quorvell.Environment;

public sealed class DestroyForEnvironment : Component
{
    string[] destroyForEnvironments = [];

    [AllowNull]
    public IReadOnlyList<string> DestroyForEnvironments
    {
        get => destroyForEnvironments;
        // The list is copied, so later changes to the caller's list have no effect; null gives an
        // empty one.
        set => destroyForEnvironments = [.. value ?? []];
    }

    protected override void OnEnable()
    {
        // EnsureInstance comes before Name is read. If it fails, the object stays and an error is
        // logged.
        if (!EnvironmentSettings.EnsureInstance())
            QVLog.Error("Unable to load environment settings to test for object removal");
        else if (destroyForEnvironments.Contains(EnvironmentSettings.Name))
            Object.Destroy();
    }
}
