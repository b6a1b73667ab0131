namespace Korvu.FX;

/// <summary>A visual effect that an <see cref="FXPool"/> uses again and again.</summary>
public sealed class FXPoolObject(SceneObject gameObj, FxTransformFollow fxTransformFollow)
{
    public readonly SceneObject gameObj = gameObj;
    public readonly FxTransformFollow fxTransformFollow = fxTransformFollow;

    /// <summary>Deactivates the effect when its duration is over.</summary>
    public Routine? disableRoutine;
}
