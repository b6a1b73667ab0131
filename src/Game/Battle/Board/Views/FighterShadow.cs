using Korvu.Engine.Effects;
using Korvu.Game;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

/// <summary>
/// The shadow of a fighter on the board: a blurred silhouette that falls to the side and backwards. In front of the
/// fighter, the numbers would cover the shadow.
/// </summary>
static class FighterShadow
{
    /// <summary>The direction of the shadow relative to its length, and the size of a pixel in board units.</summary>
    const float ShiftX = 0.8f, ShiftZ = 0.25f, PixelSize = 0.005f;

    static readonly Mesh shadowMesh = CreateMesh();

    public static SceneObject AddTo(SceneObject fighter, CardRenderBoard render)
    {
        render.ShadowMaterial = new Material("Fighter Shadow", Shader.Unlit)
        {
            Color = Color.Parse("#1C1036").WithAlpha(0.5f), Blend = Blend.Transparent,
        };
        var shadow = new SceneObject("Shadow", fighter)
        {
            LocalPosition = new(0, -0.04f, BattleTemplates.FeetOffset - 0.1f),
        };
        shadow.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (shadowMesh, render.ShadowMaterial, DrawingOrder.Ground + 1));
        return shadow;
    }

    static Mesh CreateMesh()
    {
        var picture = new Vector2(BoardLayout.Width, BoardLayout.Height) + new Vector2(2 * BoardLayout.Margin);
        var (size, feet) = (picture * PixelSize, (BoardLayout.Feet + 24 + BoardLayout.Margin) / picture.Y);
        var mesh = new Mesh("Fighter Shadow");
        foreach (var x in (ReadOnlySpan<float>)[0, 1])
            foreach (var y in (ReadOnlySpan<float>)[feet, 0])
            {
                var height = (feet - y) * size.Y;
                mesh.AddVertex(new Vertex(new((x - 0.5f) * size.X + height * ShiftX, 0, height * ShiftZ),
                    Vector3.UnitY, new(x, y)));
            }
        mesh.AddTriangle(0, 1, 3);
        mesh.AddTriangle(0, 3, 2);
        return mesh;
    }
}
