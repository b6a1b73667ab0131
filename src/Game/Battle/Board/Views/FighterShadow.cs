using Korvu.Engine.Effects;
using Korvu.Game;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

/// <summary>
/// The shadow of a fighter on the mat: a blurred silhouette that falls to the side. In front of the fighter, the
/// numbers would cover it.
/// </summary>
static class FighterShadow
{
    /// <summary>The direction of the shadow relative to its height, and the size of a pixel in board units.</summary>
    const float Aside = 0.8f, Up = 0.25f, Scale = 0.005f;

    static readonly Mesh laid = Lay();

    public static SceneObject AddTo(SceneObject fighter, CardRenderBoard render)
    {
        render.ShadowMaterial = new Material("Fighter Shadow", Shader.Unlit)
        {
            Color = Color.Parse("#1C1036").WithAlpha(0.5f), Blend = Blend.Transparent,
        };
        var shadow = new SceneObject("Shadow",
            fighter)
        { LocalPosition = new(0, -0.04f, BattleTemplates.FeetOffset - 0.1f) };
        shadow.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (laid, render.ShadowMaterial, DrawingOrder.Ground + 1));
        return shadow;
    }

    static Mesh Lay()
    {
        var picture = new Vector2(BoardLayout.Width, BoardLayout.Height) + new Vector2(2 * BoardLayout.Margin);
        var (size, feet) = (picture * Scale, (BoardLayout.Feet + 24 + BoardLayout.Margin) / picture.Y);
        var mesh = new Mesh("Fighter Shadow");
        foreach (var x in (ReadOnlySpan<float>)[0, 1])
            foreach (var y in (ReadOnlySpan<float>)[feet, 0])
            {
                var height = (feet - y) * size.Y;
                mesh.AddVertex(new Vertex(new((x - 0.5f) * size.X + height * Aside, 0, height * Up),
                    Vector3.UnitY, new(x, y)));
            }
        mesh.AddTriangle(0, 1, 3);
        mesh.AddTriangle(0, 3, 2);
        return mesh;
    }
}
