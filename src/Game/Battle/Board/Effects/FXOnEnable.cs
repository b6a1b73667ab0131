namespace Korvu.FX;

/// <summary>
/// Shows an effect each time its object is activated. Currently unused: effects are requested from <c>FXService</c>.
/// </summary>
public sealed class FXOnEnable : Component
{
    public string fxType = "";
    public Vector3 localPosition, eulerRotation;

    protected override void OnEnable() =>
        FXService.Instance?.EmitFX(fxType, Object.Position + localPosition, Object,
            Angles.ToRotation(eulerRotation), -1);
}
