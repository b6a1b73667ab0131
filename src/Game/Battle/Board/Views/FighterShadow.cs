using Korvu.Engine.Effects;
using Korvu.Game;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

/// <summary>The shadow of a fighter on the board: a blurred silhouette that falls to the side and backwards.</summary>
static class FighterShadow
{
    /// <summary>How far the shadow falls to the side and backwards, relative to the fighter's height.</summary>
    const float ShiftX = 0.8f, ShiftZ = 0.25f;

    /// <summary>How large a pixel of the silhouette is on the board.</summary>
    const float PixelSize = 0.005f;

    static readonly Mesh shadowMesh = CreateMesh();

    public static SceneObject AddTo(SceneObject fighter, CardRenderBoard render)
    {
        render.ShadowMaterial = new Material("Fighter Shadow", Shader.Unlit)
        {
            Color = Color.Parse("#1C1036").WithAlpha(0.5f), Blend = SurfaceBlend.Transparent,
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
        var pictureSize = new Vector2(BoardFaceLayout.Width, BoardFaceLayout.Height)
            + new Vector2(2 * BoardFaceLayout.Margin);
        var sizeOnBoard = pictureSize * PixelSize;
        // The shadow begins slightly below the feet.
        var bottomV = (BoardFaceLayout.FeetY + 24 + BoardFaceLayout.Margin) / pictureSize.Y;
        var mesh = new Mesh("Fighter Shadow");
        foreach (var u in (ReadOnlySpan<float>)[0, 1])
            foreach (var v in (ReadOnlySpan<float>)[bottomV, 0])
            {
                var height = (bottomV - v) * sizeOnBoard.Y;
                mesh.AddVertex(new Vertex(new((u - 0.5f) * sizeOnBoard.X + height * ShiftX, 0, height * ShiftZ),
                    Vector3.UnitY, new(u, v)));
            }
        mesh.AddTriangle(0, 1, 3);
        mesh.AddTriangle(0, 3, 2);
        return mesh;
    }
}
