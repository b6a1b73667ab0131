namespace Korvu.FX;

/// <summary>One copy of an effect.</summary>
public sealed class FXPoolObject(SceneObject gameObj, FxTransformFollow fxTransformFollow)
{
    public readonly SceneObject gameObj = gameObj;
    public readonly FxTransformFollow fxTransformFollow = fxTransformFollow;

    /// <summary>Switches it off when its time is over.</summary>
    public Routine? disableRoutine;
}
