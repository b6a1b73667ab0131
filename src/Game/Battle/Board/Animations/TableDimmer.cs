using Korvu.Engine.Tweens;

namespace Korvu.Cards;

/// <summary>
/// Darkens the table for special moments. Heroes, and everything that is drawn above this layer, stay bright.
/// </summary>
sealed class TableDimmer : Component
{
    const float Seconds = 0.28f, Darkness = 0.68f;

    static readonly Mesh Sheet = Shapes.Plane();
    static readonly Color Shade = Color.Parse("#1E1038");

    readonly Material surface = new("Night", Shader.Unlit) { Blend = Blend.Transparent, Color = Color.Clear };

    public static TableDimmer Begin()
    {
        var veil = new SceneObject("Night") { LocalPosition = new(0, 0.05f, 0), LocalScale = new(40, 1, 24) };
        var night = veil.Add<TableDimmer>();
        veil.Add<MeshRenderer>(made => (made.Mesh, made.Material, made.Order) =
            (Sheet, night.surface, Orders.Effects + 1));
        Tween.Of(veil, Seconds, night.Show);
        return night;
    }

    public void End()
    {
        Tween.Of(Object, Seconds, part => Show(1 - part));
        Object.Destroy(Seconds);
    }

    void Show(float part) => surface.Color = Shade.WithAlpha(Darkness * part);
}
