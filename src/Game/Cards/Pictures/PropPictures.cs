using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>
/// Pictures of the objects that creatures hold or throw, with an ink outline. Emojis come from a package that is only
/// needed for creating cards. All other objects are models from this folder, or icons.
/// </summary>
static class PropPictures
{
    const int Size = 320, Ink = 6;

    const string Emoji = "node_modules/@lobehub/fluent-emoji-3d/assets/";

    static readonly Dictionary<string, SKImage> Pictures = [];

    public static SKImage Get(string name, string color)
    {
        if (Pictures.TryGetValue(name + color, out var cached))
            return cached;
        using var source = name[0] == '*' ? PictureRenderer.Render(PropModels.All[name[1..]](), View)
            : char.IsAscii(name[0])
            ? PictureRenderer.Render(PictureRenderer.ExtrudeIcon(name, color), View with { Yaw = 24 })
            : SKImage.FromEncodedData(GetEmojiFile(name));
        var info = new SKImageInfo(Size, Size, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var scale = (Size - 2f * Ink) / MathF.Max(source.Width, source.Height);
        var (width, height) = (source.Width * scale, source.Height * scale);
        new Cutout(source) { OutlineWidth = Ink, Shadow = 0 }
            .Paint(surface.Canvas, SKRect.Create((Size - width) / 2, (Size - height) / 2, width, height));
        return Pictures[name + color] = surface.Snapshot();
    }

    static Pose View { get; } = new() { Yaw = -14, Distance = 5.2f, Height = 0, Pitch = 0 };

    /// <summary>Some file names contain the code that requests a coloured emoji, and some do not.</summary>
    static string GetEmojiFile(string emoji)
    {
        var code = string.Join('-', emoji.EnumerateRunes().Where(static rune => rune.Value != 0xFE0F)
            .Select(static rune => $"{rune.Value:x4}"));
        return new[] { $"{Emoji}{code}.webp", $"{Emoji}{code}-fe0f.webp" }.FirstOrDefault(File.Exists)
            ?? throw new FileNotFoundException(
                $"There is no picture of {emoji} ({code}) in {Emoji}; `npm ci` fetches them.");
    }
}
