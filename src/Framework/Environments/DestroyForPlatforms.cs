/*
 * Deactivates the owning object whenever the component is enabled on a platform whose bit is set
 * in DestroyOnPlatforms; an empty mask matches no platform.
 */
namespace Quorvell;

/// <summary>Deactivates its object on certain platforms. Currently unused.</summary>
public sealed class DestroyForPlatforms : Component
{
    public bool DebugEnable { get; set; }

    public bool RemoveComponentWhenValid { get; set; } = true;

    public PlatformFlags DestroyOnPlatforms { get; set; }

    protected override void OnEnable()
    {
        if (DestroyOnPlatforms.HasFlag(PlatformFlags.CurrentPlatform))
            Object.SetActive(false);
    }
}
