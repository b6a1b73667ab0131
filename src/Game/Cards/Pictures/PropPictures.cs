using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Draws the objects that creatures hold or throw, and gives them an ink outline.</summary>
static class PropPictures
{
    const int Size = 320, OutlineWidth = 6;

    /// <summary>An npm package with pictures of emojis. It is only needed to create the pictures of cards.</summary>
    const string EmojiFolder = "node_modules/@lobehub/fluent-emoji-3d/assets/";

    static readonly Dictionary<string, SKImage> Pictures = [];

    /// <summary>
    /// The name is an emoji, the name of an icon, or "*" followed by the name of a model. Only icons use the colour.
    /// </summary>
    public static SKImage Get(string name, string color)
    {
        if (Pictures.TryGetValue(name + color, out var cached))
            return cached;
        using var source = name[0] == '*' ? PictureRenderer.RenderCroppedMesh(PropModels.All[name[1..]](), ObjectPose)
            : char.IsAscii(name[0])
            ? PictureRenderer.RenderCroppedMesh(PictureRenderer.ExtrudeIcon(name, color), ObjectPose with { Yaw = 24 })
            : SKImage.FromEncodedData(FindEmojiFile(name));
        var info = new SKImageInfo(Size, Size, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var scale = (Size - 2f * OutlineWidth) / MathF.Max(source.Width, source.Height);
        var (width, height) = (source.Width * scale, source.Height * scale);
        new Cutout(source) { OutlineWidth = OutlineWidth, ShadowSize = 0 }
            .Paint(surface.Canvas, SKRect.Create((Size - width) / 2, (Size - height) / 2, width, height));
        return Pictures[name + color] = surface.Snapshot();
    }

    static Pose ObjectPose { get; } = new() { Yaw = -14, Distance = 5.2f, Height = 0, Pitch = 0 };

    /// <summary>Many emojis contain the invisible character FE0F, but only some file names include its code.</summary>
    static string FindEmojiFile(string emoji)
    {
        var code = string.Join('-', emoji.EnumerateRunes().Where(static rune => rune.Value != 0xFE0F)
            .Select(static rune => $"{rune.Value:x4}"));
        return new[] { $"{EmojiFolder}{code}.webp", $"{EmojiFolder}{code}-fe0f.webp" }.FirstOrDefault(File.Exists)
            ?? throw new FileNotFoundException(
                $"There is no picture of {emoji} ({code}) in {EmojiFolder}; `npm ci` fetches them.");
    }
}
