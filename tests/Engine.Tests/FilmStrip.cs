/*
 * Collects frames from a running window and arranges them in a grid in a PNG file. Capture
 * advances the game in fixed steps and stores a bitmap after each interval. Save scales the stored
 * bitmaps into the cells, writes the sheet to the "pictures" folder next to the program and
 * disposes the bitmaps. Capture must therefore run before each Save.
 */
using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves several frames side by side in one picture.</summary>
public sealed class FilmStrip(GameWindow window, int columnCount)
{
    readonly List<SKBitmap> frames = [];

    public FilmStrip Capture(int count, float intervalSeconds)
    {
        const float stepSeconds = 1 / 20f;
        var wasDrawing = window.DrawsFrames;
        // The steps between two captures only advance the game. Skipping their drawing saves time,
        // and the earlier setting is restored at the end.
        window.DrawsFrames = false;
        for (var i = 0; i < count; i++)
        {
            // Stopping at half a step absorbs rounding errors. An interval of 0.1 gives two steps
            // of 0.05, and a tiny remainder does not cause a third.
            for (var secondsLeft = intervalSeconds; secondsLeft > stepSeconds / 2; secondsLeft -= stepSeconds)
                window.RunFrame(stepSeconds);
            var frame = window.Capture();
            // `SKImage.FromBitmap` copies bitmaps unless they are immutable.
            frame.SetImmutable();
            frames.Add(frame);
        }
        window.DrawsFrames = wasDrawing;
        return this;
    }

    public void Save(string name, int frameWidth = 480) => Save(name, frameWidth, SKRectI.Create(frames[0].Info.Size));

    public void Save(string name, int savedPartWidth, params ReadOnlySpan<SKRectI> parts)
    {
        const int gap = 2;
        // The first part sets the proportions of all cells, so parts of another shape are
        // stretched.
        var savedPartHeight = savedPartWidth * parts[0].Height / parts[0].Width;
        // The division rounds up: 9 frames in 3 columns need 3 rows, and 10 would need 4.
        var rowsPerPart = (frames.Count + columnCount - 1) / columnCount;
        using var sheet = new SKBitmap(
            columnCount * (savedPartWidth + gap), parts.Length * rowsPerPart * (savedPartHeight + gap));
        using (var canvas = new SKCanvas(sheet))
            for (var i = 0; i < frames.Count; i++)
            {
                using var frame = SKImage.FromBitmap(frames[i]);
                // Each part gets its own block of rows. With 3 columns and 3 rows per part, frame
                // 4 of part 1 goes to column 1, row 3 + 1 = 4.
                for (var partIndex = 0; partIndex < parts.Length; partIndex++)
                    canvas.DrawImage(frame, parts[partIndex],
                        SKRect.Create(i % columnCount * (savedPartWidth + gap),
                            (partIndex * rowsPerPart + i / columnCount) * (savedPartHeight + gap),
                            savedPartWidth, savedPartHeight),
                        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        frames.ForEach(frame => frame.Dispose());
        frames.Clear();
        sheet.SavePng(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));
    }
}
