namespace Korvu.FX;

/// <summary>Shows a visual effect whenever the object is activated. Currently unused.</summary>
public sealed class FXOnEnable : Component
{
    public string fxType = "";
    public Vector3 localPosition, eulerRotation;

    protected override void OnEnable() =>
        FXService.Instance?.EmitFX(fxType, Object.Position + localPosition, Object,
            Angles.ToRotation(eulerRotation), _aliveTime: -1);
}
