namespace Korvu.FX;

/// <summary>A visual effect that an <see cref="FXPool"/> reuses.</summary>
public sealed class FXPoolObject(SceneObject gameObj, FxTransformFollow fxTransformFollow)
{
    public readonly SceneObject gameObj = gameObj;
    public readonly FxTransformFollow fxTransformFollow = fxTransformFollow;

    public Routine? disableRoutine;
}
