/*
 * Draws symbols around a centre point given by the caller, in card units. Methods that draw a
 * shape build a closed path and hand it to PaintShape, which adds the ink outline, the gradient
 * and the light edge; icons are drawn on top of that. The cost, attack, life and shield symbols
 * take their size from NumberDiscRadius, so they grow with it. Gems and bursts both come from
 * CreateStar, which also makes plain polygons.
 */
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The small symbols on cards, such as the gem that shows the rarity.</summary>
static class Emblems
{
    public static readonly SKColor Orange = new(246, 148, 34), Red = new(226, 56, 68);

    static readonly SKColor Blue = new(58, 140, 240), Steel = new(126, 140, 168);

    /// <summary>
    /// A rarity not listed gets the pale grey of the last case, and GetGemDimensions has a similar
    /// fallback, so a new rarity looks ordinary until both have a case for it.
    /// </summary>
    public static SKColor GetRarityColor(CardRarityEnum rarity) => rarity switch
    {
        CardRarityEnum.Rare => new(64, 150, 255),
        CardRarityEnum.Epic => new(186, 84, 240),
        CardRarityEnum.Legendary => new(255, 168, 28),
        _ => new(214, 218, 232),
    };

    public static void PaintCost(SKCanvas canvas, SKPoint center)
    {
        PaintDisc(canvas, center, Blue);
        canvas.DrawIcon("paw-print", new(center.X, center.Y), 78, Blue.Darken(0.35f).WithOpacity(0.6f));
    }

    public static void PaintAttack(SKCanvas canvas, SKPoint center)
    {
        PaintDisc(canvas, center, Orange);
        canvas.DrawIcon("claw-slashes", center, 70, Orange.Darken(0.35f).WithOpacity(0.55f));
    }

    public static void PaintLife(SKCanvas canvas, SKPoint center)
    {
        const float r = DetailedFaceLayout.NumberDiscRadius;
        using var heart = Skia.Path(builder =>
        {
            // Starts at the lower tip, 1.08 r = 47.52 below the centre, and climbs the left side
            // to the dip. The control points lie outside the shape: the curve reaches only about
            // 1.1 r sideways, although the first point is 1.9 r away.
            builder.MoveTo(center.X, center.Y + r * 1.08f);
            builder.CubicTo(new(center.X - r * 1.9f, center.Y - r * 0.1f),
                new(center.X - r * 0.95f, center.Y - r * 1.45f),
                new(center.X, center.Y - r * 0.7f));
            builder.CubicTo(new(center.X + r * 0.95f, center.Y - r * 1.45f),
                new(center.X + r * 1.9f, center.Y - r * 0.1f),
                new(center.X, center.Y + r * 1.08f));
            builder.Close();
        });
        PaintShape(canvas, heart, Red);
    }

    public static void PaintTinyCard(SKCanvas canvas, SKPoint center)
    {
        using var card = Skia.RoundRect(SKRect.Create(center.X - 29, center.Y - 38, 58, 76), 10);
        PaintShape(canvas, card, Blue, outlineWidth: 6);
    }

    public static void PaintShield(SKCanvas canvas, SKPoint center)
    {
        const float r = DetailedFaceLayout.NumberDiscRadius;
        using var shield = Skia.Path(builder =>
        {
            builder.MoveTo(center.X - r, center.Y - r * 0.82f);
            builder.QuadTo(new(center.X, center.Y - r * 1.2f), new(center.X + r, center.Y - r * 0.82f));
            builder.QuadTo(new(center.X + r * 1.05f, center.Y + r * 0.55f), new(center.X, center.Y + r * 1.08f));
            builder.QuadTo(new(center.X - r * 1.05f, center.Y + r * 0.55f), new(center.X - r, center.Y - r * 0.82f));
            builder.Close();
        });
        PaintShape(canvas, shield, Steel);
    }

    public static void PaintGem(SKCanvas canvas, SKPoint center, CardFace face)
    {
        // The radius follows the rarity: 28 for legendary, 22 for epic, 20 otherwise. The mount is
        // 3 units larger and has to be painted first, since the gem lies on top of it.
        var radius = GetGemDimensions(face.Rarity).OuterRadius;
        if (face.IsDisciplineCard)
        {
            using var mount = Skia.Path(builder => builder.AddCircle(center.X, center.Y, radius + 3));
            PaintShape(canvas, mount, GetRarityColor(face.Rarity).Darken(0.45f), outlineWidth: 5);
        }
        PaintGem(canvas, center, face.Rarity, radius);
    }

    public static void PaintGem(SKCanvas canvas, SKPoint center, CardRarityEnum rarity, float radius)
    {
        using var gem = CreateGemShape(center, rarity, radius);
        PaintShape(canvas, gem, GetRarityColor(rarity), outlineWidth: 5);
        canvas.Save();
        // The white square covers the upper left quarter of the gem's bounds; the clip keeps it
        // inside the gem's edges, where it looks like a lit facet.
        canvas.ClipPath(gem, antialias: true);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(110), IsAntialias = true };
        canvas.DrawRect(center.X - radius, center.Y - radius, radius, radius, paint);
        canvas.Restore();
    }

    public static SKPath CreateGemShape(SKPoint center, CardRarityEnum rarity, float radius)
    {
        // Only the ratio of the two radii is used, so a gem keeps its shape at any size: a
        // legendary gem with radius 14 gets an inner radius of 14 * 20 / 28 = 10.
        var (pointCount, outerRadius, innerRadius) = GetGemDimensions(rarity);
        return CreateStar(center, pointCount, radius, radius * innerRadius / outerRadius);
    }

    /// <summary>If both radii are equal, 2 points result in a square, and 3 points in a hexagon.</summary>
    static (int PointCount, float OuterRadius, float InnerRadius) GetGemDimensions(
        CardRarityEnum rarity) => rarity switch
        {
            CardRarityEnum.Legendary => (6, 28, 20),
            CardRarityEnum.Epic => (3, 22, 22),
            _ => (2, 20, 20),
        };

    public static void PaintCrown(SKCanvas canvas, SKPoint center) =>
        IconFigure.Paint(canvas, "queen-crown", SKRect.Create(center.X - 40, center.Y - 27, 80, 54),
            Skia.Gold.Lighten(0.6f), Skia.Gold);

    public static void PaintDisciplineOrTrait(SKCanvas canvas, SKPoint center, CardFace face, SKColor frameColor) =>
        PaintBadge(canvas, center, 25,
            // The CardSetCategory of a trait's card is the category of the trait, such as "Fur".
            face.IsDisciplineCard ? face.CardSetLook.Icon : GetTraitCategoryIcon(face.CardSetCategory),
            frameColor, face.IsGold);

    public static void PaintBadge(SKCanvas canvas, SKPoint center, float radius, string icon, SKColor color,
        bool isGold, float iconOutlineWidth = 0)
    {
        using var disc = Skia.Path(builder => builder.AddCircle(center.X, center.Y, radius));
        PaintShape(canvas, disc, color, outlineWidth: 5);
        // The gold line goes on after PaintShape, whose ink and fill would otherwise cover it.
        if (isGold)
            canvas.Stroke(disc, Skia.Gold, 3);
        canvas.DrawOutlinedIcon(icon, center.X, center.Y, radius * 1.4f, SKColors.White,
            SKColors.White, iconOutlineWidth);
    }

    public static void PaintBurst(SKCanvas canvas, SKPoint center, float radius, SKColor color)
    {
        using var star = CreateStar(center, pointCount: 12, radius * 0.92f, radius * 0.68f);
        PaintShape(canvas, star, color, outlineWidth: 6);
    }

    /// <summary>A star, or a regular polygon with 2 * pointCount corners if both radii are equal.</summary>
    public static SKPath CreateStar(SKPoint center, int pointCount, float outerRadius, float innerRadius) =>
        Skia.Path(builder =>
        {
            // Corners run clockwise from the top, with the even ones on the outer radius. For 2
            // points the angles are 0, 90, 180 and 270 degrees, so equal radii give a square
            // standing on its corner.
            for (var i = 0; i < pointCount * 2; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.PI / pointCount);
                var radius = i % 2 == 0 ? outerRadius : innerRadius;
                var point = new SKPoint(center.X + sine * radius, center.Y - cosine * radius);
                if (i == 0)
                    builder.MoveTo(point);
                else
                    builder.LineTo(point);
            }
            builder.Close();
        });

    /// <summary>
    /// An unknown category gets the paw rather than an exception.
    /// </summary>
    public static string GetTraitCategoryIcon(string traitCategory) => traitCategory switch
    {
        AttributeTraits.Fur => "animal-hide",
        AttributeTraits.Eyes => "semi-closed-eye",
        AttributeTraits.Mouth => "lips",
        AttributeTraits.Clothes => "shirt",
        AttributeTraits.Headwear => "fedora",
        AttributeTraits.Accessory => "gem-necklace",
        _ => "paw-print",
    };

    static void PaintDisc(SKCanvas canvas, SKPoint center, SKColor color)
    {
        using var disc =
            Skia.Path(builder => builder.AddCircle(center.X, center.Y, DetailedFaceLayout.NumberDiscRadius));
        PaintShape(canvas, disc, color);
    }

    static void PaintShape(SKCanvas canvas, SKPath shape, SKColor color, float outlineWidth = 8)
    {
        // The stroke is twice as wide as asked for because the fill hides its inner half: the
        // default of 8 gives a stroke of 16, of which 8 show outside the shape.
        canvas.Stroke(shape, Skia.Ink, outlineWidth * 2);
        canvas.FillWithGradient(shape, color.Lighten(0.25f), color.Darken(0.2f));
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Translate(0, outlineWidth * 0.35f);
        canvas.Stroke(shape, color.Lighten(0.7f).WithOpacity(0.55f), outlineWidth * 0.6f);
        // Undoes the clip and the shift, which would otherwise affect what the caller paints next.
        canvas.Restore();
    }
}
