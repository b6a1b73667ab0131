using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves several frames side by side in one picture, to show a movement to developers.</summary>
public sealed class FilmStrip(GameWindow window, int columns)
{
    readonly List<SKBitmap> frames = [];

    /// <summary>Captures this number of frames, with an interval in seconds.</summary>
    public FilmStrip Capture(int count, float interval)
    {
        const float step = 1 / 20f;
        var drawsFrames = window.DrawsFrames;
        window.DrawsFrames = false;
        for (var i = 0; i < count; i++)
        {
            for (var left = interval; left > step / 2; left -= step)
                window.Step(step);
            var frame = window.Capture();
            // Without this, every read access would copy the frame.
            frame.SetImmutable();
            frames.Add(frame);
        }
        window.DrawsFrames = drawsFrames;
        return this;
    }

    /// <summary>Saves the frames with the other test pictures and scales large ones down.</summary>
    public void Save(string name, int frameWidth = 480) => Save(name, frameWidth, SKRectI.Create(frames[0].Info.Size));

    /// <summary>
    /// Saves only some parts of the frames. Each part has its own rows, and all parts must have the same size.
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
