/*
 * Paints a pack in units of which 112 fill the area's height, with the origin in the middle of the
 * lower edge, so upward is negative. The back goes first and the shorter front over it, which
 * leaves a band of the inside in view. The strip comes last because its shift and rotation also
 * apply to whatever is drawn afterwards.
 */
using Korvu.Game.Screens.Packs;
using Korvu.Game.Screens.Shop;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>An open pack, and beside it the strip that was torn off.</summary>
sealed record TornPack(CardPackRarityEnum Kind) : Artwork
{
    const float HalfWidth = PackDesign.Width / 2, Height = 112, StripLength = 128, StripHeight = 24;

    public override Vector4 Overhang => new(50, 40, 270, 60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var design = new PackArtwork(Kind).Design;
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(area.Height / Height);
        // The back is 126 units high and the front 100, so about 26 units of the inside stay
        // visible between the torn edges.
        using (var back = CreatePackShape(Height + 14, toothHeight: 9, seed: 5))
        {
            canvas.DrawShadow(back, size: 16, strength: 0.6f);
            canvas.Stroke(back, Skia.Ink, width: 10);
            canvas.FillWithGradient(back, Skia.Hex("#FFF8DC"), Skia.Hex("#E8B868"));
        }
        // The front shows the lower half of the pack's usual picture, but without the Korvu.
        using (var front = CreatePackShape(Height - 12, toothHeight: 11, seed: 2))
            design.Draw(canvas, front, height: Height * 2, korvuScale: 0);
        canvas.DrawGlow(0, -Height, radius: HalfWidth, Skia.Hex("#FFF0A8"), strength: 0.7f);

        // The strip is centred on its own origin, so half its length is added to keep it 30 units
        // from the pack before the rotation.
        canvas.Translate(HalfWidth + 30 + StripLength / 2, -6);
        canvas.RotateDegrees(9);
        using var strip = Skia.Path(static path =>
        {
            path.MoveTo(-StripLength / 2, -StripHeight);
            path.QuadTo(Skia.Point(0, -StripHeight - 10), Skia.Point(StripLength / 2, -StripHeight));
            AddTornEdge(path, StripLength / 2, -StripLength / 2, y: 0, toothHeight: 8, seed: 3);
            path.Close();
        });
        canvas.DrawShadow(strip, size: 8, strength: 0.5f);
        canvas.Stroke(strip, Skia.Ink, width: 9);
        // The clip comes after the shadow and the outline, which lie partly outside the strip and
        // would be cut off.
        canvas.ClipPath(strip, antialias: true);
        design.DrawSealedEdge(canvas, y: -StripHeight - 8);
    }

    static SKPath CreatePackShape(float height, float toothHeight, int seed) => Skia.Path(path =>
    {
        path.MoveTo(-HalfWidth, 0);
        path.QuadTo(Skia.Point(-HalfWidth - 7, -height / 2), Skia.Point(-HalfWidth + 3, -height));
        AddTornEdge(path, -HalfWidth + 3, HalfWidth - 3, y: -height, toothHeight, seed);
        path.QuadTo(Skia.Point(HalfWidth + 7, -height / 2), Skia.Point(HalfWidth, 0));
        path.Close();
    });

    static void AddTornEdge(SKPathBuilder path, float startX, float endX, float y, float toothHeight, int seed)
    {
        const int segmentCount = 22;
        var random = new Random(seed);
        // The points alternate above and below y by 0.25 to 0.75 tooth heights, so a height of 8
        // gives 2 to 6 units.
        for (var i = 0; i <= segmentCount; i++)
            path.LineTo(float.Lerp(startX, endX, i / (float)segmentCount),
                y + (i % 2 == 0 ? -0.5f : 0.5f) * toothHeight * (0.5f + random.NextSingle()));
    }
}
