namespace Korvu.FX;

/// <summary>A copy of an effect.</summary>
public sealed class FXPoolObject(SceneObject gameObj, FxTransformFollow fxTransformFollow)
{
    public readonly SceneObject gameObj = gameObj;
    public readonly FxTransformFollow fxTransformFollow = fxTransformFollow;

    /// <summary>Deactivates the effect after its time.</summary>
    public Routine? disableRoutine;
}
