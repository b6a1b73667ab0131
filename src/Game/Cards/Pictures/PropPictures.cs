using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Draws objects for cards and battle effects, with an ink outline.</summary>
static class PropPictures
{
    const int Size = 320, OutlineWidth = 6;

    const string EmojiFolder = "node_modules/@lobehub/fluent-emoji-3d/assets/";

    static readonly Dictionary<string, SKImage> Pictures = [];

    /// <param name="name">An emoji, an icon's name, or "*" and a model's name.</param>
    /// <param name="color">The colour of an icon. Emojis and models ignore it.</param>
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

    static Pose ObjectPose { get; } = new() { Yaw = -14, CameraDistance = 5.2f, LookAtHeight = 0, CameraPitch = 0 };

    /// <summary>Many emojis contain the invisible character FE0F, but only some file names end with it.</summary>
    static string FindEmojiFile(string emoji)
    {
        var code = string.Join('-', emoji.EnumerateRunes().Where(static rune => rune.Value != 0xFE0F)
            .Select(static rune => $"{rune.Value:x4}"));
        return new[] { $"{EmojiFolder}{code}.webp", $"{EmojiFolder}{code}-fe0f.webp" }.FirstOrDefault(File.Exists)
            ?? throw new FileNotFoundException(
                $"There is no picture of {emoji} ({code}) in {EmojiFolder}; `npm ci` fetches them.");
    }
}
