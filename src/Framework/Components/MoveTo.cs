using Korvu.Engine.Tweens;

namespace Korvu.Utilities;

/// <summary>Slides its object from one place of the world to another whenever it is switched on.</summary>
public sealed class MoveTo : Component
{
    public Ease easeType;
    public float time = 1;
    public Vector3 position;
    public Vector3 initPosition;

    protected override void OnEnable()
    {
        Object.KillTweens();
        Object.Position = initPosition;
        Object.MoveTo(position, time).With(easeType);
    }
}
