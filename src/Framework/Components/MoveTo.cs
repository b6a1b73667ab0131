/*
 * Restarts a movement from initPosition to position whenever the component is enabled.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public sealed class MoveTo : Component
{
    public Ease easeType;
    public float time = 1;
    public Vector3 position;
    public Vector3 initPosition;

    protected override void OnEnable()
    {
        // Tweens left from an earlier enabling would compete with the new one.
        Object.KillTweens();
        Object.Position = initPosition;
        Object.MoveTo(position, time).WithEase(easeType);
    }
}
