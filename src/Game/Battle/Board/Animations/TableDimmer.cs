using Korvu.Engine.Tweens;

namespace Korvu.Cards;

/// <summary>Covers the table with a dark layer in special moments. Heroes stay bright.</summary>
sealed class TableDimmer : Component
{
    const float FadeTime = 0.28f, Opacity = 0.68f;

    static readonly Mesh PlaneMesh = Shapes.Plane();
    static readonly Color DimColor = Color.Parse("#1E1038");

    readonly Material material = new("Night", Shader.Unlit) { Blend = SurfaceBlend.Transparent, Color = Color.Clear };

    public static TableDimmer Begin()
    {
        var overlay = new SceneObject("Night") { LocalPosition = new(0, 0.05f, 0), LocalScale = new(40, 1, 24) };
        var dimmer = overlay.Add<TableDimmer>();
        overlay.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (PlaneMesh, dimmer.material, DrawingOrder.Effects + 1));
        Tween.Start(overlay, FadeTime, dimmer.SetDarkness);
        return dimmer;
    }

    public void End()
    {
        Tween.Start(Object, FadeTime, amount => SetDarkness(1 - amount));
        Object.Destroy(FadeTime);
    }

    void SetDarkness(float amount) => material.Color = DimColor.WithAlpha(Opacity * amount);
}
