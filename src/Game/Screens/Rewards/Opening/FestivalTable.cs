using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>
/// The table below the chest, with an embroidered cloth. Its origin is the middle of the top. It consists of two flat
/// pictures, because it is only visible from the front.
/// </summary>
static class FestivalTable
{
    const float Width = 3.6f, Depth = 2.2f, Height = 0.8f;

    /// <summary>Pixels per unit of length, for a screen with 1080 lines.</summary>
    const float Fineness = 430, Right = Width * Fineness, Middle = Right / 2, ClothHalf = 480, Hem = 22;

    /// <summary>The camera is so low that the top needs only this part of its rows of pixels.</summary>
    const float Foreshortening = 0.3f;

    static readonly SKColor Lacquer = Dyes.Lacquer.ToSkia(), Silk = Craft.Of("#6C2CC4");

    public static void AddTo(SceneObject stage, int order)
    {
        Add("Top", Shapes.Plane(), default, new(Width, 1, Depth), Foreshortening, PaintTop);
        Add("Front", Shapes.VerticalPlane(), new(0, -Height / 2, -Depth / 2), new(Width, Height, 1), 1, PaintFront);

        void Add(string name, Mesh mesh, Vector3 place, Vector3 size, float rows, Action<SKCanvas> paint) =>
            new SceneObject($"Table {name}", stage) { Layer = stage.Layer, LocalPosition = place, LocalScale = size }
                .Add<MeshRenderer>(made =>
                {
                    (made.Mesh, made.Order) = (mesh, order);
                    made.Material = new Material(name, Shader.Unlit)
                    {
                        Blend = Blend.Transparent,
                        MainTexture = Texture.PaintInBackground($"Table {name}", (int)Right,
                            (int)(size.Y * size.Z * Fineness * rows), canvas =>
                            {
                                canvas.Scale(1, rows);
                                paint(canvas);
                            }),
                    };
                });
    }

    static void PaintTop(SKCanvas canvas)
    {
        const float bottom = Depth * Fineness;
        canvas.Clear(Craft.Ink);
        using var wood =
            Craft.Polygon(new(7, 24), new(Right - 7, 24), new(Right - 7, bottom + 40), new(7, bottom + 40));
        canvas.Planks(wood, Lacquer, 190, upright: false, ink: 0);
        using var cloth = Craft.Polygon(new(Middle - ClothHalf, 70), new(Middle + ClothHalf, 70),
            new(Middle + ClothHalf, bottom + 90), new(Middle - ClothHalf, bottom + 90));
        PaintCloth(canvas, cloth, Silk, folds: 0);
        using (var ring = Craft.Circle(Middle, bottom / 2, 400))
            canvas.Stroke(ring, Craft.Brass, 16);
        using (var stitches = Craft.Circle(Middle, bottom / 2, 362))
            canvas.Seam(stitches, Silk);
        canvas.Glow(Middle, bottom * 0.4f, 900, Craft.Of("#FF6A9A"), 0.5f);
        canvas.Glow(Middle, bottom * 0.4f, 560, Craft.Of("#FFC46A"), 0.5f);
    }

    static void PaintFront(SKCanvas canvas)
    {
        const float bottom = Height * Fineness;
        canvas.Clear(Craft.Ink);
        using (var boards =
            Craft.Polygon(new(7, 0), new(Right - 7, 0), new(Right - 7, bottom + 40), new(7, bottom + 40)))
            canvas.Planks(boards, Dyes.Beam.ToSkia(), 130, upright: true, ink: 0);
        using (var night = SKShader.CreateLinearGradient(Craft.At(0, 60), Craft.At(0, bottom),
            [Craft.Of("#280F54").Fade(0), Craft.Of("#280F54").Fade(0.8f)], SKShaderTileMode.Clamp))
        using (var shade = new SKPaint { Shader = night })
            canvas.DrawRect(0, 0, Right, bottom, shade);
        foreach (var left in (ReadOnlySpan<float>)[44, Middle + ClothHalf + 30])
        {
            const float span = Middle - ClothHalf - 74;
            using var rope = Brush.Path(path =>
            {
                path.MoveTo(left, 92);
                path.QuadTo(Craft.At(left + span / 2, 210), Craft.At(left + span, 92));
            });
            canvas.Rope(rope, 17);
            canvas.Rivet(left, 92, 15);
            canvas.Rivet(left + span, 92, 15);
        }
        using (var edge = Craft.Polygon(new(0, -20), new(Right, -20), new(Right, 50), new(0, 50)))
            canvas.Wood(edge, Lacquer, ink: 7, shadow: 22);
        using (var brass = Craft.Polygon(new(0, 34), new(Right, 34), new(Right, 46), new(0, 46)))
            canvas.Fill(brass, Craft.Of("#FFE28A"), Craft.Of("#D9861E"));
        using (var lit = Craft.Line(new(0, 2), new(Right, 2)))
            canvas.Stroke(lit, Craft.Of("#FFD9A0"), 6);

        using var cloth = Craft.Polygon(new(Middle - ClothHalf, -40), new(Middle + ClothHalf, -40),
            new(Middle + ClothHalf, 148), new(Middle, 224), new(Middle - ClothHalf, 148));
        PaintCloth(canvas, cloth, Silk, folds: 6);
        canvas.Ring(Middle, 98, 66, 11);
        using (var disc = Craft.Circle(Middle, 98, 60))
            canvas.Fill(disc, Dyes.Rose.ToSkia(), Dyes.Wine.ToSkia());
        canvas.Sign("paw-print", Middle, 96, 84, Craft.Of("#FFF3C0"), Craft.Brass, 4);
    }

    static void PaintCloth(SKCanvas canvas, SKPath cloth, SKColor dye, int folds)
    {
        canvas.Cloth(cloth, dye, folds, shadow: 24);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(cloth, antialias: true);
        canvas.Stroke(cloth, Craft.Ink.Fade(0.5f), Hem * 2 + 6);
        canvas.Stroke(cloth, Craft.Brass, Hem * 2);
        canvas.Stroke(cloth, Craft.Of("#FFE9A8"), Hem * 0.7f);
    }
}
