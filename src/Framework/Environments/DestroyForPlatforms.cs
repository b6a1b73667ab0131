namespace Quorvell;

/// <summary>
/// Disables its object on certain platforms. Currently unused: the game is the same on all platforms.
/// </summary>
public sealed class DestroyForPlatforms : Component
{
    public bool DebugEnable { get; set; }

    public bool RemoveComponentWhenValid { get; set; } = true;

    public PlatformFlags DestroyOnPlatforms { get; set; }

    protected override void OnEnable()
    {
        if (DestroyOnPlatforms.HasFlag(PlatformFlags.Current))
            Object.SetActive(false);
    }
}
