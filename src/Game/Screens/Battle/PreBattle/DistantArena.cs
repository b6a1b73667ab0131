/*
 * Paints the scene behind the hand selection: the top of an arena picture, blurred, above a wooden
 * table edge with rope, beam and rivets. ForCurrentMatch picks the arena by name from the settings
 * and the current match, and Paint draws it from back to front. Decoded pictures stay in a static
 * cache that the instances share.
 */
using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Environment;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>The background for choosing a starting hand: a blurred arena behind the edge of a table.</summary>
sealed record DistantArena(string Name) : Artwork
{
    const float HeightShareAboveTable = 0.695f;

    static readonly ConcurrentDictionary<string, SKImage> Pictures = [];

    public static DistantArena ForCurrentMatch
    {
        get
        {
            // A debug environment wins over the match. Without a GameplayService, or with an index
            // past the end, the first environment is used: with 4 environments, index 4 becomes 0.
            var (environments, index) = (ArenaTemplates.Settings.environments, GameplayService.HasInstance
                ? GameplayService.Instance!.enviornmentID : 0);
            return new((ArenaTemplates.Settings.debugEnvironment
                ?? environments[index < environments.Length ? index : 0]).Name);
        }
    }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var picture = Pictures.GetOrAdd(Name,
            static name =>
                SKImage.FromEncodedData(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/arenas/{name}.webp")));
        var tableEdgeY = area.Top + area.Height * HeightShareAboveTable;
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipRect(new SKRect(area.Left, area.Top, area.Right, tableEdgeY));
            var visiblePart = new SKRect(picture.Width * 0.16f, 0, picture.Width * 0.84f, picture.Height * 0.44f);
            using var blur = SKImageFilter.CreateBlur(7, 7);
            using var paint = new SKPaint { ImageFilter = blur };
            // The target is 20 units larger than the clip on each side, so the faded rim of the
            // blur falls outside the visible part.
            canvas.DrawImage(picture, visiblePart,
                SKRect.Inflate(new SKRect(area.Left, area.Top, area.Right, tableEdgeY), 20, 20),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        }
        using var table = Skia.RoundRect(
            new SKRect(area.Left - 20, tableEdgeY, area.Right + 20, area.Bottom + 20), radius: 0);
        canvas.DrawPlanks(table, Palette.Plum.ToSkia(), plankWidth: 96, upright: false, outlineWidth: 0);
        using var rope = Skia.Line(new(area.Left - 20, tableEdgeY + 62), new(area.Right + 20, tableEdgeY + 62));
        canvas.DrawRope(rope, width: 18);
        using var beam = Skia.RoundRect(
            new SKRect(area.Left - 20, tableEdgeY - 6, area.Right + 20, tableEdgeY + 26), radius: 0);
        // The fill covers the inner half of this stroke, so about 6 of its 12 units remain as an
        // outline.
        canvas.Stroke(beam, Skia.Ink, 12);
        canvas.FillWithGradient(beam, Skia.Hex("#FFD27A"), Skia.Hex("#D98A2E"));
        for (var x = area.Left + 60; x < area.Right; x += 150)
            canvas.DrawRivet(x, tableEdgeY + 92, radius: 9);
    }
}
