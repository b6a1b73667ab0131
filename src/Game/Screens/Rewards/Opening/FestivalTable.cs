using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>
/// The table on which a chest or a pack opens. It consists of two flat pictures, because only its top and its front
/// are visible.
/// </summary>
static class FestivalTable
{
    const float Width = 3.6f, Depth = 2.2f, Height = 0.8f;
    const float PixelsPerUnit = 430;

    // In pixels.
    const float TextureWidth = Width * PixelsPerUnit, CenterX = TextureWidth / 2, ClothHalfWidth = 480, HemWidth = 22;

    /// <summary>Makes the texture of the top flatter, because the camera sees the top from a low angle.</summary>
    const float Foreshortening = 0.3f;

    static readonly SKColor Lacquer = Palette.Lacquer.ToSkia(), Silk = Skia.Hex("#6C2CC4");

    public static void AddTo(SceneObject stage, int order)
    {
        Add("Top", Shapes.Plane(), default, new(Width, 1, Depth), Foreshortening, PaintTop);
        Add("Front", Shapes.VerticalPlane(), new(0, -Height / 2, -Depth / 2), new(Width, Height, 1), 1, PaintFront);

        void Add(string name, Mesh mesh, Vector3 position, Vector3 size, float verticalScale, Action<SKCanvas> paint) =>
            new SceneObject($"Table {name}", stage) { Layer = stage.Layer, LocalPosition = position, LocalScale = size }
                .Add<MeshRenderer>(renderer =>
                {
                    (renderer.Mesh, renderer.Order) = (mesh, order);
                    renderer.Material = new Material(name, Shader.Unlit)
                    {
                        Blend = SurfaceBlend.Transparent,
                        MainTexture = Texture.PaintInBackground($"Table {name}", (int)TextureWidth,
                            (int)(size.Y * size.Z * PixelsPerUnit * verticalScale), canvas =>
                            {
                                canvas.Scale(1, verticalScale);
                                paint(canvas);
                            }),
                    };
                });
    }

    static void PaintTop(SKCanvas canvas)
    {
        const float bottom = Depth * PixelsPerUnit;
        canvas.Clear(Skia.Ink);
        using var wood = Skia.Polygon(new(7, 24), new(TextureWidth - 7, 24),
            new(TextureWidth - 7, bottom + 40), new(7, bottom + 40));
        canvas.DrawPlanks(wood, Lacquer, 190, upright: false, outlineWidth: 0);
        using var cloth = Skia.Polygon(new(CenterX - ClothHalfWidth, 70), new(CenterX + ClothHalfWidth, 70),
            new(CenterX + ClothHalfWidth, bottom + 90), new(CenterX - ClothHalfWidth, bottom + 90));
        PaintCloth(canvas, cloth, Silk, folds: 0);
        using (var ring = Skia.Circle(CenterX, bottom / 2, 400))
            canvas.Stroke(ring, Skia.Brass, 16);
        using (var stitches = Skia.Circle(CenterX, bottom / 2, 362))
            canvas.DrawSeam(stitches, Silk);
        canvas.DrawGlow(CenterX, bottom * 0.4f, 900, Skia.Hex("#FF6A9A"), 0.5f);
        canvas.DrawGlow(CenterX, bottom * 0.4f, 560, Skia.Hex("#FFC46A"), 0.5f);
    }

    static void PaintFront(SKCanvas canvas)
    {
        const float bottom = Height * PixelsPerUnit;
        canvas.Clear(Skia.Ink);
        using (var boards =
            Skia.Polygon(new(7, 0), new(TextureWidth - 7, 0), new(TextureWidth - 7, bottom + 40), new(7, bottom + 40)))
            canvas.DrawPlanks(boards, Palette.Beam.ToSkia(), 130, upright: true, outlineWidth: 0);
        using (var gradient = SKShader.CreateLinearGradient(Skia.Point(0, 60), Skia.Point(0, bottom),
            [Skia.Hex("#280F54").WithOpacity(0), Skia.Hex("#280F54").WithOpacity(0.8f)], SKShaderTileMode.Clamp))
        using (var shade = new SKPaint { Shader = gradient })
            canvas.DrawRect(0, 0, TextureWidth, bottom, shade);
        foreach (var left in (ReadOnlySpan<float>)[44, CenterX + ClothHalfWidth + 30])
        {
            const float ropeWidth = CenterX - ClothHalfWidth - 74;
            using var rope = Skia.Path(path =>
            {
                path.MoveTo(left, 92);
                path.QuadTo(Skia.Point(left + ropeWidth / 2, 210), Skia.Point(left + ropeWidth, 92));
            });
            canvas.DrawRope(rope, 17);
            canvas.DrawRivet(left, 92, 15);
            canvas.DrawRivet(left + ropeWidth, 92, 15);
        }
        using (var edge = Skia.Polygon(new(0, -20), new(TextureWidth, -20), new(TextureWidth, 50), new(0, 50)))
            canvas.DrawWood(edge, Lacquer, outlineWidth: 7, shadowSize: 22);
        using (var brass = Skia.Polygon(new(0, 34), new(TextureWidth, 34), new(TextureWidth, 46), new(0, 46)))
            canvas.Fill(brass, Skia.Hex("#FFE28A"), Skia.Hex("#D9861E"));
        using (var highlight = Skia.Line(new(0, 2), new(TextureWidth, 2)))
            canvas.Stroke(highlight, Skia.Hex("#FFD9A0"), 6);

        using var cloth = Skia.Polygon(new(CenterX - ClothHalfWidth, -40), new(CenterX + ClothHalfWidth, -40),
            new(CenterX + ClothHalfWidth, 148), new(CenterX, 224), new(CenterX - ClothHalfWidth, 148));
        PaintCloth(canvas, cloth, Silk, folds: 6);
        canvas.DrawRing(CenterX, 98, 66, 11);
        using (var disc = Skia.Circle(CenterX, 98, 60))
            canvas.Fill(disc, Palette.Rose.ToSkia(), Palette.Wine.ToSkia());
        canvas.DrawOutlinedIcon("paw-print", CenterX, 96, 84, Skia.Hex("#FFF3C0"), Skia.Brass, 4);
    }

    static void PaintCloth(SKCanvas canvas, SKPath cloth, SKColor color, int folds)
    {
        canvas.DrawCloth(cloth, color, folds, shadowSize: 24);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(cloth, antialias: true);
        canvas.Stroke(cloth, Skia.Ink.WithOpacity(0.5f), HemWidth * 2 + 6);
        canvas.Stroke(cloth, Skia.Brass, HemWidth * 2);
        canvas.Stroke(cloth, Skia.Hex("#FFE9A8"), HemWidth * 0.7f);
    }
}
