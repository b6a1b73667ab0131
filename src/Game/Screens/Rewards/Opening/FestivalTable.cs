/*
 * Builds the table from two textured planes, a top and a front, that meet at the front edge. AddTo
 * creates both through AddSide and hands PaintTop and PaintFront over to be painted in the
 * background. Both painters measure in the same pixels per unit and take the cloth's position from
 * the same constants, so that planks and cloth line up across the edge. PaintCloth draws the cloth
 * with its hem for both.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>The table on which a chest or a card pack opens.</summary>
static class FestivalTable
{
    const float Width = 3.6f, Depth = 2.2f, Height = 0.8f;
    const float PixelsPerUnit = 430;

    // The camera sees the top from a low angle, so the top needs less detail from front to back.
    const float TopTextureHeightScale = 0.3f;

    /// <summary>
    /// The texture is 3.6 * 430 = 1548 pixels wide with its centre at 774, so the cloth reaches
    /// from 294 to 1254 on both planes.
    /// </summary>
    const float TextureWidth = Width * PixelsPerUnit, CenterX = TextureWidth / 2, ClothHalfWidth = 480, HemWidth = 22;

    static readonly SKColor WoodColor = Palette.Lacquer.ToSkia(), ClothColor = Skia.Hex("#6C2CC4");

    public static void AddTo(SceneObject stage, int order)
    {
        AddSide("Top", Shapes.HorizontalPlane(), position: default, size: new(Width, 1, Depth),
            textureHeight: Depth * PixelsPerUnit * TopTextureHeightScale, PaintTop);
        // Moving the plane down by half its height and forward by half the depth brings its upper
        // edge to the front edge of the top.
        AddSide("Front", Shapes.VerticalPlane(), position: new(0, -Height / 2, -Depth / 2),
            size: new(Width, Height, 1), textureHeight: Height * PixelsPerUnit, PaintFront);

        void AddSide(string name, Mesh mesh, Vector3 position, Vector3 size, float textureHeight,
            Action<SKCanvas> paint) =>
            new SceneObject($"Table {name}", stage)
            {
                Layer = stage.Layer, LocalPosition = position, LocalScale = size,
            }
                .Add<MeshRenderer>(renderer =>
                {
                    (renderer.Mesh, renderer.Order) = (mesh, order);
                    renderer.Material = new Material(name, Shader.Unlit)
                    {
                        Blend = SurfaceBlend.Transparent,
                        MainTexture = Texture.PaintInBackground($"Table {name}", (int)TextureWidth,
                            (int)textureHeight, paint),
                    };
                });
    }

    static void PaintTop(SKCanvas canvas)
    {
        const float bottomY = Depth * PixelsPerUnit;
        // The drawing below uses the full depth of 946 pixels, which this scale fits into a
        // texture about 283 high. Circles are squashed in the texture and become round again when
        // it is stretched over the plane.
        canvas.Scale(1, TopTextureHeightScale);
        canvas.Clear(Skia.Ink);
        // The planks stop short of the back and the sides, where the ink stays visible as an
        // outline. They run past the front edge, so that no line appears where the two planes
        // meet.
        using var wood = Skia.Polygon(new(7, 24), new(TextureWidth - 7, 24),
            new(TextureWidth - 7, bottomY + 40), new(7, bottomY + 40));
        canvas.DrawPlanks(wood, WoodColor, plankWidth: 190, upright: false, outlineWidth: 0);
        // The cloth ends 90 beyond the front edge, which keeps its hem there out of the picture
        // and makes it seem to continue down the front.
        using var cloth = Skia.Polygon(new(CenterX - ClothHalfWidth, 70), new(CenterX + ClothHalfWidth, 70),
            new(CenterX + ClothHalfWidth, bottomY + 90), new(CenterX - ClothHalfWidth, bottomY + 90));
        PaintCloth(canvas, cloth, ClothColor, foldCount: 0);
        using (var ring = Skia.Circle(CenterX, bottomY / 2, 400))
            canvas.Stroke(ring, Skia.Brass, width: 16);
        using (var stitches = Skia.Circle(CenterX, bottomY / 2, 362))
            canvas.DrawSeam(stitches, ClothColor);
        canvas.DrawGlow(CenterX, bottomY * 0.4f, radius: 900, Skia.Hex("#FF6A9A"), strength: 0.5f);
        canvas.DrawGlow(CenterX, bottomY * 0.4f, radius: 560, Skia.Hex("#FFC46A"), strength: 0.5f);
    }

    static void PaintFront(SKCanvas canvas)
    {
        const float bottomY = Height * PixelsPerUnit;
        canvas.Clear(Skia.Ink);
        using (var boards = Skia.Polygon(new(7, 0), new(TextureWidth - 7, 0),
            new(TextureWidth - 7, bottomY + 40), new(7, bottomY + 40)))
            canvas.DrawPlanks(boards, Palette.DarkLacquer.ToSkia(), plankWidth: 130, upright: true, outlineWidth: 0);
        // The shade is clear down to 60 and grows to 80% at the bottom. It is painted before the
        // ropes, the table edge and the cloth, so it darkens only the boards.
        using (var gradient = SKShader.CreateLinearGradient(Skia.Point(0, 60), Skia.Point(0, bottomY),
            [Skia.Hex("#280F54").WithOpacity(0), Skia.Hex("#280F54").WithOpacity(0.8f)], SKShaderTileMode.Clamp))
        using (var shadePaint = new SKPaint { Shader = gradient })
            canvas.DrawRect(0, 0, TextureWidth, bottomY, shadePaint);
        // One rope hangs on each side of the cloth. Each spans 774 - 480 - 74 = 220, so they run
        // from 44 to 264 and from 1284 to 1504, 30 away from the cloth and 44 from the sides.
        foreach (var ropeLeft in (ReadOnlySpan<float>)[44, CenterX + ClothHalfWidth + 30])
        {
            const float ropeSpan = CenterX - ClothHalfWidth - 74;
            using var rope = Skia.Path(path =>
            {
                path.MoveTo(ropeLeft, 92);
                // The curve reaches only halfway to its control point, so the rope hangs down to
                // 151, not 210.
                path.QuadTo(Skia.Point(ropeLeft + ropeSpan / 2, 210), Skia.Point(ropeLeft + ropeSpan, 92));
            });
            canvas.DrawRope(rope, width: 17);
            canvas.DrawRivet(ropeLeft, 92, radius: 15);
            canvas.DrawRivet(ropeLeft + ropeSpan, 92, radius: 15);
        }
        // Starting above the texture hides the upper outline of the edge, which would otherwise
        // draw a line between top and front.
        using (var tableEdge = Skia.Polygon(new(0, -20), new(TextureWidth, -20), new(TextureWidth, 50), new(0, 50)))
            canvas.DrawWood(tableEdge, WoodColor, outlineWidth: 7, shadowSize: 22);
        using (var brassStrip = Skia.Polygon(new(0, 34), new(TextureWidth, 34), new(TextureWidth, 46), new(0, 46)))
            canvas.FillWithGradient(brassStrip, topColor: Skia.Hex("#FFE28A"), bottomColor: Skia.Hex("#D9861E"));
        using (var highlight = Skia.Line(new(0, 2), new(TextureWidth, 2)))
            canvas.Stroke(highlight, Skia.Hex("#FFD9A0"), width: 6);

        // The cloth comes after the table edge so that it hangs over it. It starts at -40, which
        // is more than the hem needs to stay out of sight at the top, and ends in a point at 224.
        using var cloth = Skia.Polygon(new(CenterX - ClothHalfWidth, -40), new(CenterX + ClothHalfWidth, -40),
            new(CenterX + ClothHalfWidth, 148), new(CenterX, 224), new(CenterX - ClothHalfWidth, 148));
        PaintCloth(canvas, cloth, ClothColor, foldCount: 6);
        canvas.DrawRing(CenterX, 98, radius: 66, width: 11);
        using (var disc = Skia.Circle(CenterX, 98, 60))
            canvas.FillWithGradient(disc, topColor: Palette.Rose.ToSkia(), bottomColor: Palette.Wine.ToSkia());
        canvas.DrawOutlinedIcon("paw-print", CenterX, 96, size: 84, Skia.Hex("#FFF3C0"), Skia.Brass,
            outlineWidth: 4);
    }

    /// <summary>
    /// Strokes are centred on the outline and the clip removes their outer half, hence the doubled
    /// widths. From the edge inwards, the pale line covers 7.7 pixels, brass shows up to 22 and ink
    /// up to 25. The widest stroke has to come first, or it would cover the others.
    /// </summary>
    static void PaintCloth(SKCanvas canvas, SKPath cloth, SKColor color, int foldCount)
    {
        canvas.DrawCloth(cloth, color, foldCount, shadowSize: 24);
        // Removes the clip when the method ends. Without it, what the callers paint next would be
        // cut off at the cloth.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(cloth, antialias: true);
        canvas.Stroke(cloth, Skia.Ink.WithOpacity(0.5f), width: HemWidth * 2 + 6);
        canvas.Stroke(cloth, Skia.Brass, width: HemWidth * 2);
        canvas.Stroke(cloth, Skia.Hex("#FFE9A8"), width: HemWidth * 0.7f);
    }
}
