using Korvu.Engine.Tweens;

namespace Korvu.Cards;

/// <summary>
/// A dark plane over the table and the cards on it. The two Korvu beside the table stand above the plane and stay
/// bright.
/// </summary>
sealed class TableDimmer : Component
{
    const float FadeSeconds = 0.28f, MaxOpacity = 0.68f;

    static readonly Mesh PlaneMesh = Shapes.HorizontalPlane();
    static readonly Color DimColor = Color.Parse("#1E1038");

    readonly Material material = new("Night", Shader.Unlit) { Blend = SurfaceBlend.Transparent, Color = Color.Clear };

    public static TableDimmer Begin()
    {
        var overlay = new SceneObject("Night") { LocalPosition = new(0, 0.05f, 0), LocalScale = new(40, 1, 24) };
        var dimmer = overlay.Add<TableDimmer>();
        overlay.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (PlaneMesh, dimmer.material, DrawingOrder.Effects + 1));
        Tween.Start(overlay, FadeSeconds, dimmer.SetDarkness);
        return dimmer;
    }

    public void End()
    {
        Tween.Start(Object, FadeSeconds, progress => SetDarkness(1 - progress));
        Object.Destroy(after: FadeSeconds);
    }

    void SetDarkness(float darkness) => material.Color = DimColor.WithAlpha(MaxOpacity * darkness);
}
