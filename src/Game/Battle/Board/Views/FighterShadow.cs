using Korvu.Engine.Effects;
using Korvu.Game;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

static class FighterShadow
{
    const float ShearX = 0.8f, ShearZ = 0.25f, BoardUnitsPerPixel = 0.005f;

    static readonly Mesh shadowMesh = CreateMesh();

    public static SceneObject AddTo(SceneObject fighter, CardRenderBoard render)
    {
        render.ShadowMaterial = new Material("Fighter Shadow", Shader.Unlit)
        {
            Color = Color.Parse("#1C1036").WithAlpha(0.5f), Blend = SurfaceBlend.Transparent,
        };
        var shadow = new SceneObject("Shadow", fighter)
        {
            LocalPosition = new(0, -0.04f, BattleTemplates.FighterFeetZ - 0.1f),
        };
        shadow.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (shadowMesh, render.ShadowMaterial, DrawingOrder.Ground + 1));
        return shadow;
    }

    static Mesh CreateMesh()
    {
        // CardRenderBoard gives the shadow a texture that covers the fighter and a margin around the fighter.
        var sizeWithMargin = new Vector2(BoardFaceLayout.Width, BoardFaceLayout.Height)
            + new Vector2(2 * BoardFaceLayout.OuterMargin);
        var sizeOnBoard = sizeWithMargin * BoardUnitsPerPixel;
        const float spaceBelowFeet = 24;
        var bottomV = (BoardFaceLayout.FeetFromTop + spaceBelowFeet + BoardFaceLayout.OuterMargin) / sizeWithMargin.Y;
        var mesh = new Mesh("Fighter Shadow");
        foreach (var u in (ReadOnlySpan<float>)[0, 1])
            foreach (var v in (ReadOnlySpan<float>)[bottomV, 0])
            {
                var height = (bottomV - v) * sizeOnBoard.Y;
                mesh.AddVertex(new Vertex(new((u - 0.5f) * sizeOnBoard.X + height * ShearX, 0, height * ShearZ),
                    Vector3.UnitY, new(u, v)));
            }
        mesh.AddTriangle(0, 1, 3);
        mesh.AddTriangle(0, 3, 2);
        return mesh;
    }
}
