namespace Quorvell;

/// <summary>Deactivates its object on certain platforms. Currently unused.</summary>
public sealed class DestroyForPlatforms : Component
{
    /// <summary>Has no effect.</summary>
    public bool DebugEnable { get; set; }

    /// <summary>Has no effect.</summary>
    public bool RemoveComponentWhenValid { get; set; } = true;

    public PlatformFlags DestroyOnPlatforms { get; set; }

    protected override void OnEnable()
    {
        if (DestroyOnPlatforms.HasFlag(PlatformFlags.CurrentPlatform))
            Object.SetActive(false);
    }
}
