using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The small symbols on a card: the discs behind its numbers, its rarity and its family.</summary>
static class Emblems
{
    public static readonly SKColor Orange = new(246, 148, 34), Red = new(226, 56, 68);

    static readonly SKColor Blue = new(58, 140, 240), Steel = new(126, 140, 168);

    public static SKColor Of(CardRarityEnum rarity) => rarity switch
    {
        CardRarityEnum.Rare => new(64, 150, 255),
        CardRarityEnum.Epic => new(186, 84, 240),
        CardRarityEnum.Legendary => new(255, 168, 28),
        _ => new(214, 218, 232),
    };

    public static void Cost(SKCanvas canvas, SKPoint center)
    {
        Disc(canvas, center, Blue);
        canvas.Icon("paw-print", new(center.X, center.Y), 78, Blue.Shade(0.35f).Fade(0.6f));
    }

    public static void Attack(SKCanvas canvas, SKPoint center)
    {
        Disc(canvas, center, Orange);
        canvas.Icon("claw-slashes", center, 70, Orange.Shade(0.35f).Fade(0.55f));
    }

    public static void Life(SKCanvas canvas, SKPoint center)
    {
        const float r = HandLayout.Disc;
        using var heart = Brush.Path(builder =>
        {
            builder.MoveTo(center.X, center.Y + r * 1.08f);
            builder.CubicTo(new(center.X - r * 1.9f, center.Y - r * 0.1f),
                new(center.X - r * 0.95f, center.Y - r * 1.45f),
                new(center.X, center.Y - r * 0.7f));
            builder.CubicTo(new(center.X + r * 0.95f, center.Y - r * 1.45f),
                new(center.X + r * 1.9f, center.Y - r * 0.1f),
                new(center.X, center.Y + r * 1.08f));
            builder.Close();
        });
        Body(canvas, heart, Red);
    }

    /// <summary>A card from behind.</summary>
    public static void Card(SKCanvas canvas, SKPoint center)
    {
        using var card = Craft.Round(SKRect.Create(center.X - 29, center.Y - 38, 58, 76), 10);
        Body(canvas, card, Blue, 6);
    }

    /// <summary>The symbol behind a weapon's durability.</summary>
    public static void Durability(SKCanvas canvas, SKPoint center)
    {
        const float r = HandLayout.Disc;
        using var shield = Brush.Path(builder =>
        {
            builder.MoveTo(center.X - r, center.Y - r * 0.82f);
            builder.QuadTo(new(center.X, center.Y - r * 1.2f), new(center.X + r, center.Y - r * 0.82f));
            builder.QuadTo(new(center.X + r * 1.05f, center.Y + r * 0.55f), new(center.X, center.Y + r * 1.08f));
            builder.QuadTo(new(center.X - r * 1.05f, center.Y + r * 0.55f), new(center.X - r, center.Y - r * 0.82f));
            builder.Close();
        });
        Body(canvas, shield, Steel);
    }

    /// <summary>
    /// A gem for the rarity: the rarer the card, the more facets. Gems of disciplines are round, those of traits are
    /// pointed.
    /// </summary>
    public static void Gem(SKCanvas canvas, SKPoint center, CardFace face)
    {
        var size = Facets(face.Rarity).Outer;
        if (face.IsDiscipline)
        {
            using var mount = Brush.Path(builder => builder.AddCircle(center.X, center.Y, size + 3));
            Body(canvas, mount, Of(face.Rarity).Shade(0.45f), 5);
        }
        Gem(canvas, center, face.Rarity, size);
    }

    public static void Gem(SKCanvas canvas, SKPoint center, CardRarityEnum rarity, float size)
    {
        using var gem = GemShape(center, rarity, size);
        Body(canvas, gem, Of(rarity), 5);
        canvas.Save();
        canvas.ClipPath(gem, antialias: true);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(110), IsAntialias = true };
        canvas.DrawRect(center.X - size, center.Y - size, size, size, paint);
        canvas.Restore();
    }

    public static SKPath GemShape(SKPoint center, CardRarityEnum rarity, float size)
    {
        var (points, outer, inner) = Facets(rarity);
        return Star(center, points, size, size * inner / outer);
    }

    static (int Points, float Outer, float Inner) Facets(CardRarityEnum rarity) => rarity switch
    {
        CardRarityEnum.Legendary => (6, 28, 20),
        CardRarityEnum.Epic => (3, 22, 22),
        _ => (2, 20, 20),
    };

    /// <summary>The crown on the frame of legendary cards.</summary>
    public static void Crown(SKCanvas canvas, SKPoint center) =>
        Figure.Paint(canvas, "queen-crown", SKRect.Create(center.X - 40, center.Y - 27, 80, 54),
            Brush.Gold.Light(0.6f), Brush.Gold);

    public static void Family(SKCanvas canvas, SKPoint center, CardFace face, SKColor frame) =>
        Badge(canvas, center, 25, face.IsDiscipline ? face.Look.Motif : FamilyIcon(face.Family), frame, face.IsGold);

    /// <summary>An icon on a small disc.</summary>
    public static void Badge(SKCanvas canvas, SKPoint center, float radius, string icon, SKColor color,
        bool isGold, float ink = 0)
    {
        using var disc = Brush.Path(builder => builder.AddCircle(center.X, center.Y, radius));
        Body(canvas, disc, color, 5);
        if (isGold)
            canvas.Stroke(disc, Brush.Gold, 3);
        canvas.Sign(icon, center.X, center.Y, radius * 1.4f, SKColors.White, SKColors.White, ink);
    }

    /// <summary>A star as in comics, for blows.</summary>
    public static void Burst(SKCanvas canvas, SKPoint center, float reach, SKColor color)
    {
        using var star = Star(center, 12, reach * 0.92f, reach * 0.68f);
        Body(canvas, star, color, 6);
    }

    /// <summary>A star, or a regular polygon if both radii are equal.</summary>
    public static SKPath Star(SKPoint center, int points, float outer, float inner) => Brush.Path(builder =>
    {
        for (var i = 0; i < points * 2; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.PI / points);
            var reach = i % 2 == 0 ? outer : inner;
            var point = new SKPoint(center.X + sine * reach, center.Y - cosine * reach);
            if (i == 0)
                builder.MoveTo(point);
            else
                builder.LineTo(point);
        }
        builder.Close();
    });

    public static string FamilyIcon(string category) => category switch
    {
        AttributeTraits.Fur => "animal-hide",
        AttributeTraits.Eyes => "semi-closed-eye",
        AttributeTraits.Mouth => "lips",
        AttributeTraits.Clothes => "shirt",
        AttributeTraits.Headwear => "fedora",
        AttributeTraits.Accessory => "gem-necklace",
        _ => "paw-print",
    };

    static void Disc(SKCanvas canvas, SKPoint center, SKColor color)
    {
        using var disc = Brush.Path(builder => builder.AddCircle(center.X, center.Y, HandLayout.Disc));
        Body(canvas, disc, color);
    }

    /// <summary>The common style of all symbols: an ink outline, a vertical gradient and a bright upper edge.</summary>
    static void Body(SKCanvas canvas, SKPath shape, SKColor color, float ink = 8)
    {
        canvas.Stroke(shape, Brush.Ink, ink * 2);
        canvas.Fill(shape, color.Light(0.25f), color.Shade(0.2f));
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Translate(0, ink * 0.35f);
        canvas.Stroke(shape, color.Light(0.7f).Fade(0.55f), ink * 0.6f);
        canvas.Restore();
    }
}
