using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The artwork of the cards. All pictures are square.</summary>
static class CardArt
{
    public const int Size = 600;

    public const float CenterToFeet = 268;

    /// <summary>The part of the picture that is inside the card's frame.</summary>
    public static readonly SKRect AreaInFrame = new(74, 154, 526, 496);

    /// <summary>
    /// How many times smaller the pictures of the objects behind a figure are. They need fewer details.
    /// </summary>
    public const int BackgroundReduction = 2;

    const string ArtworkPrefix = "#";

    static readonly ConcurrentDictionary<string, SKImage?> LoadedPictures = [];

    /// <summary>The card's creature or object, without the background. Null if the card has no artwork.</summary>
    public static SKImage? Get(int cardId) => Load(cardId.ToString());

    /// <summary>
    /// The name with which <see cref="CardRenderer"/> loads the card's artwork, or null if the card only has an icon.
    /// </summary>
    public static string? GetSpriteName(int cardId) => Get(cardId) is null ? null : ArtworkPrefix + cardId;

    /// <summary>
    /// Returns the artwork for a name from <see cref="GetSpriteName"/>, or null if it is the name of an icon.
    /// </summary>
    public static SKImage? FromSpriteName(string name) =>
        name.StartsWith(ArtworkPrefix) ? Load(name[ArtworkPrefix.Length..]) : null;

    public static void Paint(SKCanvas canvas, SKImage picture, SKPoint center, float scale)
    {
        // Mipmaps are slow, and only small pictures need them.
        var isSmall = canvas.TotalMatrix.ScaleX * scale * Size < picture.Width * 0.5f;
        canvas.DrawImage(picture,
            SKRect.Create(center.X - Size / 2f * scale, center.Y - Size / 2f * scale, Size * scale, Size * scale),
            new SKSamplingOptions(SKFilterMode.Linear, isSmall ? SKMipmapMode.Linear : SKMipmapMode.None));
    }

    public static void PaintObjectsBehindFigure(SKCanvas canvas, int cardId, SKPoint center, float scale)
    {
        if (Load(cardId + "-behind") is { } picture)
            Paint(canvas, picture, center, scale);
    }

    static SKImage? Load(string name) =>
        LoadedPictures.GetOrAdd(name, static name =>
            Resources.FileExists($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp")
            ? SKImage.FromEncodedData(Resources.GetFilePath($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp"))
            : null);
}
