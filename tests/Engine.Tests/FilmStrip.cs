using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves several frames of a movement side by side in one picture, for developers to look at.</summary>
public sealed class FilmStrip(GameWindow window, int columns)
{
    readonly List<SKBitmap> frames = [];

    public FilmStrip Capture(int count, float intervalSeconds)
    {
        const float step = 1 / 20f;
        var wasDrawing = window.DrawsFrames;
        window.DrawsFrames = false;
        for (var i = 0; i < count; i++)
        {
            for (var remaining = intervalSeconds; remaining > step / 2; remaining -= step)
                window.RunFrame(step);
            var frame = window.Capture();
            // Saving an immutable frame does not copy it.
            frame.SetImmutable();
            frames.Add(frame);
        }
        window.DrawsFrames = wasDrawing;
        return this;
    }

    /// <summary>Scales the frames to this width and saves them in the folder of the test pictures.</summary>
    public void Save(string name, int frameWidth = 480) => Save(name, frameWidth, SKRectI.Create(frames[0].Info.Size));

    /// <summary>
    /// Saves only these parts of each frame, scaled to this width. All parts must have the same size. Each part has
    /// its own rows in the picture.
    /// </summary>
    public void Save(string name, int frameWidth, params ReadOnlySpan<SKRectI> parts)
    {
        var frameHeight = frameWidth * parts[0].Height / parts[0].Width;
        var rows = (frames.Count + columns - 1) / columns;
        using var sheet = new SKBitmap(columns * (frameWidth + 2), parts.Length * rows * (frameHeight + 2));
        using (var canvas = new SKCanvas(sheet))
            for (var i = 0; i < frames.Count; i++)
            {
                using var frame = SKImage.FromBitmap(frames[i]);
                for (var part = 0; part < parts.Length; part++)
                    canvas.DrawImage(frame, parts[part],
                        SKRect.Create(i % columns * (frameWidth + 2), (part * rows + i / columns) * (frameHeight + 2),
                            frameWidth, frameHeight),
                        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        frames.ForEach(frame => frame.Dispose());
        frames.Clear();
        sheet.SavePng(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));
    }
}
