namespace Korvu.FX;

/// <summary>A copy of an effect.</summary>
public sealed class FXPoolObject(SceneObject gameObj, FxTransformFollow fxTransformFollow)
{
    public readonly SceneObject gameObj = gameObj;
    public readonly FxTransformFollow fxTransformFollow = fxTransformFollow;

    /// <summary>Deactivates the effect when its duration is over.</summary>
    public Routine? disableRoutine;
}
