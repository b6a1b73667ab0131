using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Game.Screens.Shop;
using Korvu.Game.UI.Materials;
using Korvu.Records.Content;
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Packs;

/// <summary>A pack of cards in crimped foil. The strip along its upper edge is torn off.</summary>
sealed record FoilPouch(CardPackRarityEnum Kind) : Artwork
{
    /// <summary>As a part of the height. The head must not come off with the strip.</summary>
    const float Hero = 0.5f;

    SKColor Foil => Kind switch
    {
        CardPackRarityEnum.Common => Craft.Of("#E2485A"),
        CardPackRarityEnum.Rare => Craft.Of("#3F97EE"),
        CardPackRarityEnum.Epic => Craft.Of("#F5A623"),
        CardPackRarityEnum.Legendary => Craft.Of("#9A54D8"),
        _ => Discipline is { } look ? SKColor.Parse(look.Frame) : Craft.Of("#E2485A"),
    };

    string Motif => Kind switch
    {
        CardPackRarityEnum.Rare => "polar-star",
        CardPackRarityEnum.Epic => "crown",
        _ => Discipline?.Motif ?? "paw-print",
    };

    CardSetLook? Discipline => GameTables.Shipped.CardSetLooks.GetValueOrDefault((int)Kind);

    public override Vector4 Overhang => new(8);

    /// <summary>What the shop sells looks the same at home.</summary>
    PackWare? ForSale => Kind switch
    {
        CardPackRarityEnum.Common => new(CardPackType.Normal),
        CardPackRarityEnum.Rare => new(CardPackType.Rare),
        CardPackRarityEnum.Epic => new(CardPackType.Foil),
        _ => null,
    };

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        if (ForSale is { } ware)
            PaintWare(canvas, area, ware);
        else
            PaintPlain(canvas, area);
        // Where it will tear.
        var seam = area.Top + area.Height * PouchShape.Tear;
        using var line = Craft.Line(Craft.At(area.Left, seam), Craft.At(area.Right, seam));
        canvas.Seam(line, Foil);
    }

    static void PaintWare(SKCanvas canvas, SKRect area, PackWare ware)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        var scale = area.Width / PackWare.Width;
        var height = area.Height / scale;
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(scale);
        using var pouch = Craft.Round(Craft.Box(-PackWare.Width / 2, -height, PackWare.Width, height), 6);
        ware.Draw(canvas, pouch, height, height * Hero);
    }

    void PaintPlain(SKCanvas canvas, SKRect area)
    {
        var color = Foil;
        using var body = Craft.Round(area, area.Width * 0.03f);
        canvas.Stroke(body, Craft.Ink, 14);
        using (var shader = SKShader.CreateLinearGradient(Craft.At(area.Left, area.Top), Craft.At(area.Right, area.Top + area.Height * 0.1f),
            [color.Shade(0.42f), color, color.Light(0.5f), color.Shade(0.08f), color.Shade(0.2f), color.Light(0.25f), color.Shade(0.42f)],
            [0, 0.16f, 0.26f, 0.4f, 0.66f, 0.84f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(body, paint);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(body, antialias: true);
            using var crimp = new SKPaint { IsAntialias = true, StrokeWidth = 4, Color = color.Shade(0.6f).Fade(0.5f) };
            foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(area.Top, area.Top + area.Height * 0.07f), (area.Bottom - area.Height * 0.07f, area.Bottom)])
                for (var x = area.Left; x < area.Right; x += area.Width / 36)
                    canvas.DrawLine(x, from, x, to, crimp);
            using var gleam = Craft.Polygon(Craft.At(area.Left + area.Width * 0.1f, area.Bottom), Craft.At(area.Left + area.Width * 0.24f, area.Bottom),
                Craft.At(area.Left + area.Width * 0.78f, area.Top), Craft.At(area.Left + area.Width * 0.64f, area.Top));
            canvas.Fill(gleam, SKColors.White.Fade(0.24f));
        }
        var (x0, y0, radius) = (area.MidX, area.MidY + area.Height * 0.06f, area.Width * 0.3f);
        using var medal = Craft.Circle(x0, y0, radius);
        canvas.Cast(medal, 18);
        canvas.Fill(medal, Craft.Of("#FFF0B0"), Craft.Of("#F0A02C"));
        canvas.Ring(x0, y0, radius, radius * 0.14f);
        canvas.Icon(Motif, Craft.At(x0, y0), radius * 1.3f, color.Shade(0.45f));
    }
}
