using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Loads and paints the square pictures of the cards.</summary>
static class CardArt
{
    public const int Size = 600;

    public const float CenterToFeetDistance = 268;

    public static readonly SKRect VisiblePictureArea = new(74, 154, 526, 496);

    /// <summary>
    /// The objects behind a card's figure have their own picture file, which is smaller than <see cref="Size"/> by
    /// this factor.
    /// </summary>
    public const int BackgroundShrinkFactor = 2;

    const string ArtworkPrefix = "#";

    static readonly ConcurrentDictionary<string, SKImage?> LoadedPictures = [];

    public static SKImage? GetForeground(int cardId) => Load(cardId.ToString());

    public static string? GetSpriteName(int cardId) => GetForeground(cardId) is null ? null : ArtworkPrefix + cardId;

    /// <summary>
    /// Returns null for names that do not come from <see cref="GetSpriteName"/>. Such names stand for icons.
    /// </summary>
    public static SKImage? FromSpriteName(string spriteName) =>
        spriteName.StartsWith(ArtworkPrefix) ? Load(spriteName[ArtworkPrefix.Length..]) : null;

    public static void Paint(SKCanvas canvas, SKImage picture, SKPoint center, float scale)
    {
        // Mipmaps are slow, so they are only used where a picture shrinks a lot.
        var needsMipmaps = canvas.TotalMatrix.ScaleX * scale * Size < picture.Width * 0.5f;
        canvas.DrawImage(picture,
            SKRect.Create(center.X - Size / 2f * scale, center.Y - Size / 2f * scale, Size * scale, Size * scale),
            new SKSamplingOptions(SKFilterMode.Linear, needsMipmaps ? SKMipmapMode.Linear : SKMipmapMode.None));
    }

    public static void PaintPartBehindFigure(SKCanvas canvas, int cardId, SKPoint center, float scale)
    {
        if (Load(cardId + "-behind") is { } picture)
            Paint(canvas, picture, center, scale);
    }

    static SKImage? Load(string fileName) =>
        LoadedPictures.GetOrAdd(fileName, static fileName =>
            Resources.FileExists($"{ContentFiles.DefaultFolder}/pictures/cards/{fileName}.webp")
            ? SKImage.FromEncodedData(
                Resources.GetFilePath($"{ContentFiles.DefaultFolder}/pictures/cards/{fileName}.webp"))
            : null);
}
